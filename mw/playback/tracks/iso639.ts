/**
 * Builds a lookup table from one flat list of words read in pairs, a three-letter code and then
 * its two-letter one. Even positions become keys and the word after each its value: position 0
 * gives 'aar' to 'aa', position 2 'abk' to 'ab'. Line breaks separate words just as blanks do, but
 * a missing word or a doubled blank would shift every pair behind it. If a key comes twice, the
 * later pair wins.
 */
const codes =
  `aar aa abk ab afr af aka ak amh am ara ar arg an asm as ava av ave ae aym ay aze az bak ba bam bm
bel be ben bn bih bh bis bi bos bs bre br bul bg cat ca cha ch che ce chu cu chv cv cor kw cos co cre cr dan da
div dv dzo dz eng en epo eo est et ewe ee fao fo fij fj fin fi fry fy ful ff gla gd gle ga glg gl glv gv grn gn
guj gu hat ht hau ha heb he her hz hin hi hmo ho hrv hr hun hu ibo ig ido io iii ii iku iu ile ie ina ia ind id
ipk ik ita it jav jv jpn ja kal kl kan kn kas ks kau kr kaz kk khm km kik ki kin rw kir ky kom kv kon kg kor ko
kua kj kur ku lao lo lat la lav lv lim li lin ln lit lt ltz lb lub lu lug lg mah mh mal ml mar mr mlg mg mlt mt
mon mn nau na nav nv nbl nr nde nd ndo ng nep ne nno nn nob nb nor no nya ny oci oc oji oj ori or orm om oss os
pan pa pli pi pol pl por pt pus ps que qu roh rm run rn rus ru sag sg san sa sin si slv sl sme se smo sm sna sn
snd sd som so sot st spa es srd sc srp sr ssw ss sun su swa sw swe sv tah ty tam ta tat tt tel te tgk tg tgl tl
tha th tir ti ton to tsn tn tso ts tuk tk tur tr twi tw uig ug ukr uk urd ur uzb uz ven ve vie vi vol vo wln wa
wol wo xho xh yid yi yor yo zha za zul zu
alb sq sqi sq arm hy hye hy baq eu eus eu bur my mya my chi zh cze cs ces cs dut nl nld nl fre fr fra fr geo ka
kat ka ger de deu de gre el ell el ice is isl is mac mk mkd mk mao mi mri mi may ms msa ms per fa fas fa rum ro
ron ro slo sk slk sk tib bo bod bo wel cy cym cy
scc sr rcf rc off of und un`.split(/\s/);

/** Two-letter codes of languages by their three-letter ones, in both forms. */
export const iso639: ReadonlyMap<string, string> = new Map(
  codes.flatMap((code, index) => (index % 2 ? [] : [[code, codes[index + 1] ?? code]])),
);
