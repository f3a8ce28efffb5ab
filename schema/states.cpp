/*
 * Holds the fixed list of Indian states and union territories with their districts, and hands out
 * a reference to it. An entry is the name of a state and one string with its districts, parted by
 * "; ". The list is built at the first call and shared by all callers afterwards. The names are
 * plain data that other text may have to match letter by letter, so blanks, capitals and suffixes
 * count.
 */
#include "schema/states.h"

// Names are spelt as in the official list, with its odd blanks.
const QList<State>& states() {
    // The 35 entries follow the census codes of the states, not the alphabet: 1 is Jammu & Kashmir
    // and 28 Andhra Pradesh, at index 27. The compiler joins neighbouring literals, so a line that
    // goes on must end in "; ", or "Doda; " and "Udhampur" would melt into one name. The last
    // district has no separator, and a state with one district has none at all. Some names shared
    // by two states carry a suffix, as in Hamirpur (H.P.) and Hamirpur (U.P.), but brackets can
    // also belong to the name, as in Leh (Ladakh).
    static const QList<State> states{
        {"JAMMU & KASHMIR",
         "Kupwara; Baramula; Srinagar; Badgam; Pulwama; Anantnag; Leh (Ladakh); Kargil; Doda; "
         "Udhampur; Punch; Rajauri; Jammu; Kathua; Shopian; Bandipora; Kishtwar; Ramban; Ganderbal; "
         "Kulgam; Reasi; Samba"},
        {"HIMACHAL PRADESH",
         "Chamba; Kangra; Lahul & Spiti; Kullu; Mandi; Hamirpur (H.P.); Una; Bilaspur (H.P.); Solan; "
         "Sirmaur; Shimla; Kinnaur"},
        {"PUNJAB", "Gurdaspur; Amritsar; Kapurthala; Jalandhar; Hoshiarpur; Nawanshahr; Rupnagar; "
                   "Fatehgarh Sahib; Ludhiana; Moga; Firozpur; Muktsar; Faridkot; Bathinda; Mansa; Sangrur; "
                   "Patiala; Mohali; Taran Taran; Barnala"},
        {"CHANDIGARH", "Chandigarh"},
        {"UTTARANCHAL",
         "Uttarkashi; Chamoli; Rudraprayag; Tehri Garhwal; Dehradun; Garhwal; Pithoragarh; Bageshwar; "
         "Almora; Champawat; Nainital; Udham Singh Nagar; Hardwar"},
        {"HARYANA", "Panchkula; Ambala; Yamunanagar; Kurukshetra; Kaithal; Karnal; Panipat; Sonipat; Jind; "
                    "Fatehabad; Sirsa; Hisar; Bhiwani; Rohtak; Jhajjar; Mahendragarh; Rewari; Gurgaon; "
                    "Faridabad; Mewat"},
        {"DELHI", "North West Delhi; North Delhi; North East Delhi; East Delhi; New Delhi; Central Delhi; "
                  "West Delhi; South West Delhi; South Delhi"},
        {"RAJASTHAN",
         "Ganganagar; Hanumangarh; Bikaner; Churu; Jhunjhunun; Alwar; Bharatpur; Dhaulpur; Karauli; "
         "Sawai Madhopur; Dausa; Jaipur; Sikar; Nagaur; Jodhpur; Jaisalmer; Barmer; Jalor; Sirohi; "
         "Pali; Ajmer; Tonk; Bundi; Bhilwara; Rajsamand; Udaipur; Dungarpur; Banswara; Chittaurgarh; "
         "Kota; Baran; Jhalawar; Pratapgarh (Raj.)"},
        {"UTTAR PRADESH",
         "Saharanpur; Muzaffarnagar; Bijnor; Moradabad; Rampur; Jyotiba Phule Nagar; Meerut; Baghpat; "
         "Ghaziabad; Gautam Buddha Nagar; Bulandshahr; Aligarh; Hathras; Mathura; Agra; Firozabad; "
         "Etah; Mainpuri; Budaun; Bareilly; Pilibhit; Shahjahanpur; Kheri; Sitapur; Hardoi; Unnao; "
         "Lucknow; Rae Bareli; Farrukhabad; Kannauj; Etawah; Auraiya; Kanpur Dehat; Kanpur Nagar; "
         "Jalaun; Jhansi; Lalitpur; Hamirpur (U.P.); Mahoba; Banda; Chitrakoot; Fatehpur; Pratapgarh; "
         "Kaushambi; Allahabad; Barabanki; Faizabad; Ambedkar Nagar; Sultanpur; Bahraich; Shrawasti; "
         "Balrampur; Gonda; Siddharthnagar; Basti; Sant Kabir Nagar; Maharajganj; Gorakhpur; "
         "Kushinagar; Deoria; Azamgarh; Mau; Ballia; Jaunpur; Ghazipur; Chandauli; Varanasi; "
         "Sant Ravidas Nagar; Mirzapur; Sonbhadra; Bhadoi"},
        {"BIHAR",
         "Pashchim Champaran; Purba Champaran; Sheohar; Sitamarhi; Madhubani; Supaul; Araria; "
         "Kishanganj; Purnia; Katihar; Madhepura; Saharsa; Darbhanga; Muzaffarpur; Gopalganj; Siwan; "
         "Saran; Vaishali; Samastipur; Begusarai; Khagaria; Bhagalpur; Banka; Munger; Lakhisarai; "
         "Sheikhpura; Nalanda; Patna; Bhojpur; Buxar; Kaimur (Bhabua); Rohtas; Jehanabad; "
         "Aurangabad (Bihar); Gaya; Nawada; Jamui"},
        {"SIKKIM", "North SIKKIM; West SIKKIM; South SIKKIM; East SIKKIM"},
        {"ARUNACHAL PRADESH",
         "Tawang; West Kameng; East Kameng; Papum Pare; Lower Subansiri; Upper Subansiri; West Siang; "
         "East Siang; Upper Siang; Dibang Valley; Lohit; Changlang; Tirap; Kurung Kumey; "
         "Lower Dibang Valley; Anjaw"},
        {"NAGALAND", "Mon; Tuensang; Mokokchung; Zunheboto; Wokha; Dimapur; Kohima; Phek"},
        {"MANIPUR",
         "Senapati; Tamenglong; Churachandpur; Bishnupur; Thoubal; Imphal West; Imphal East; Ukhrul; "
         "Chandel"},
        {"MIZORAM", "Mamit; Kolasib; Aizawl; Champhai; Serchhip; Lunglei; Lawngtlai; Saiha"},
        {"TRIPURA", "West Tripura; South Tripura; Dhalai; North Tripura"},
        {"MEGHALAYA", "West Garo Hills; East Garo Hills; South Garo Hills; West Khasi Hills; Ri Bhoi; "
                      "East Khasi Hills; Jaintia Hills"},
        {"ASSAM", "Kokrajhar; Dhubri; Goalpara; Bongaigaon; Barpeta; Kamrup; Nalbari; Darrang; Marigaon; "
                  "Nagaon; Sonitpur; Lakhimpur; Dhemaji; Tinsukia; Dibrugarh; Sibsagar; Jorhat; Golaghat; "
                  "Karbi Anglong; North Cachar Hills; Cachar; Karimganj; Hailakandi"},
        {"WEST BENGAL",
         "Darjiling; Jalpaiguri; Koch Bihar; Uttar Dinajpur; Dakshin Dinajpur; Maldah; Murshidabad; "
         "Birbhum; Barddhaman; Nadia; North Twenty Four Pargana; Hugli; Bankura; Puruliya; Medinipur; "
         "Haora; Kolkata; South  Twenty Four Pargan"},
        {"JHARKHAND",
         "Garhwa; Palamu; Chatra; Hazaribag; Kodarma; Giridih; Deoghar; Godda; Sahibganj; Pakaur; "
         "Dumka; Dhanbad; Bokaro; Ranchi; Lohardaga; Gumla; Pashchimi Singhbhum; Purbi Singhbhum; "
         "Jamtara; Saraikela-Kharsawan; Simdega; Latehar"},
        {"ORISSA",
         "Bargarh; Jharsuguda; Sambalpur; Debagarh; Sundargarh; Kendujhar; Mayurbhanj; Baleshwar; "
         "Bhadrak; Kendrapara; Jagatsinghapur; Cuttack; Jajapur; Dhenkanal; Anugul; Nayagarh; "
         "Khordha; Puri; Ganjam; Gajapati; Kandhamal; Baudh; Sonapur; Balangir; Nuapada; Kalahandi; "
         "Rayagada; Nabarangapur; Koraput; Malkangiri"},
        {"CHHATTISGARH",
         "Koriya; Surguja; Jashpur; Raigarh (CHHATTISGARH); Korba; Janjgir - Champa; "
         "Bilaspur (CHHATTISGARH); Kawardha; Rajnandgaon; Durg; Raipur; Mahasamund; Dhamtari; Kanker; "
         "Baster; Dantewada"},
        {"MADHYA PRADESH",
         "Sheopur; Morena; Bhind; Gwalior; Datia; Shivpuri; Guna; Tikamgarh; Chhatarpur; Panna; "
         "Sagar; Damoh; Satna; Rewa; Umaria; Shahdol; Sidhi; Neemuch; Mandsaur; Ratlam; Ujjain; "
         "Shajapur; Dewas; Jhabua; Dhar; Indore; West Nimar; Barwani; East Nimar; Rajgarh; Vidisha; "
         "Bhopal; Sehore; Raisen; Betul; Harda; Hoshangabad; Katni; Jabalpur; Narsimhapur; Dindori; "
         "Mandla; Chhindwara; Seoni; Balaghat; Ashok Nagar; Anuppur; Burhanpur"},
        {"GUJARAT",
         "Kachchh; Banas Kantha; Patan; Mahesana; Sabar Kantha; Gandhinagar; Ahmadabad; "
         "Surendranagar; Rajkot; Jamnagar; Porbandar; Junagadh; Amreli; Bhavnagar; Anand; Kheda; "
         "Panch Mahals; Dohad; Vadodara; Narmada; Bharuch; Surat; The Dangs; Navsari; Valsad; Tapi"},
        {"DAMAN & DIU", "Diu; Daman"},
        {"DADRA & NAGAR HAVELI", "Dadra & Nagar Haveli"},
        {"MAHARASHTRA",
         "Nandurbar; Dhule; Jalgaon; Buldana; Akola; Washim; Amravati; Wardha; Nagpur; Bhandara; "
         "Gondiya; Gadchiroli; Chandrapur; Yavatmal; Nanded; Hingoli; Parbhani; Jalna; "
         "Aurangabad (MAHARASHTRA); Nashik; Thane; Mumbai (Suburban); Mumbai; Raigarh (MAHARASHTRA); "
         "Pune; Ahmadnagar; Bid; Latur; Osmanabad; Solapur; Satara; Ratnagiri; Sindhudurg; Kolhapur; "
         "Sangli"},
        {"ANDHRA PRADESH",
         "Adilabad; Nizamabad; Karimnagar; Medak; Hyderabad; Rangareddi; Mahbubnagar; Nalgonda; "
         "Warangal; Khammam; Srikakulam; Vizianagaram; Visakhapatnam; East Godavari; West Godavari; "
         "Krishna; Guntur; Prakasam; Nellore; Cuddapah; Kurnool; Anantapur; Chittoor"},
        {"KARNATAKA", "Belgaum; Bagalkot; Bijapur; Gulbarga; Bidar; Raichur; Koppal; Gadag; Dharwad; "
                      "Uttara Kannada; Haveri; Bellary; Chitradurga; Davangere; Shimoga; Udupi; Chikmagalur; "
                      "Tumkur; Kolar; Bangalore; Bangalore Rural; Mandya; Hassan; Dakshina Kannada; Kodagu; "
                      "Mysore; Chamrajnagar"},
        {"GOA", "North Goa; South Goa"},
        {"LAKSHADWEEP", "Lakshadweep"},
        {"KERALA",
         "Kasaragod; Kannur; Wayanad; Kozhikode; Malappuram; Palakkad; Thrissur; Ernakulam; Idukki; "
         "Kottayam; Alappuzha; Pathanamthitta; Kollam; Thiruvananthapuram"},
        {"TAMIL NADU",
         "Thiruvallur; Chennai; Kancheepuram; Vellore; Dharmapuri; Tiruvannamalai; Viluppuram; Salem; "
         "Namakkal ; Erode; The Nilgiris; Coimbatore; Dindigul; Karur; Tiruchirappalli; Perambalur; "
         "Ariyalur; Cuddalore; Nagapattinam; Thiruvarur; Thanjavur; Pudukkottai; Sivaganga; Madurai; "
         "Theni; Virudhunagar; Ramanathapuram; Thoothukkudi; Tirunelveli; Kanniyakumari; Krishanagiri"},
        {"PONDICHERRY", "Yanam; Pondicherry; Mahe; Karaikal"},
        {"ANDAMAN & NICOBAR ISLANDS", "Andamans; Nicobars"},
    };
    // The reference stays valid until the program's static objects are destroyed, so callers may
    // keep it without a copy. As a local static the list is also ready for initialisers of other
    // files that call this early, and C++ guarantees that threads calling at the same time build
    // it only once. Since it is const, a caller who wants to sort or trim names has to work on a
    // copy; splitting at "; " leaves "Namakkal " with its blank at the end, and a trimmed name no
    // longer equals the one here.
    return states;
}
