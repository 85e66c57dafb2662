/** What series and their episodes are about: in English, German and Hebrew. */
export const seriesStories: [english: string, german: string, hebrew: string][] = [
  [
    'Three families, one fishing port and a new owner who buys more than boats.',
    'Drei Familien, ein Fischereihafen und ein neuer Besitzer, der mehr kauft als Boote.',
    'שלוש משפחות, נמל דייגים אחד ובעלים חדש שקונה יותר מסירות.',
  ],
  [
    'A retired detective is given the cases that nobody else wants to open again.',
    'Eine pensionierte Ermittlerin bekommt die Fälle, die sonst niemand mehr öffnen will.',
    'בלשית בדימוס מקבלת את התיקים שאיש אחר לא רוצה לפתוח שוב.',
  ],
  [
    'On the night crossing to the islands, somebody has to be who they say they are.',
    'Auf der Nachtfähre zu den Inseln muss doch einer sein, wer er zu sein behauptet.',
    'במעבורת הלילה אל האיים, מישהו חייב להיות מי שהוא אומר שהוא.',
  ],
  [
    'Two rival cooks inherit the same restaurant, and one tiny kitchen.',
    'Zwei verfeindete Köche erben dasselbe Restaurant und eine winzige Küche.',
    'שני טבחים יריבים יורשים את אותה מסעדה, ומטבח אחד זעיר.',
  ],
  [
    'The last listening station of the solar system hears something it must not answer.',
    'Die letzte Horchstation des Sonnensystems hört etwas, worauf sie nicht antworten darf.',
    'תחנת ההאזנה האחרונה במערכת השמש שומעת משהו שאסור לה לענות לו.',
  ],
  [
    'Long shifts, short tempers and one coffee machine in the busiest ward of the city.',
    'Lange Schichten, kurze Nerven und eine Kaffeemaschine auf der vollsten Station der Stadt.',
    'משמרות ארוכות, סבלנות קצרה ומכונת קפה אחת במחלקה העמוסה בעיר.',
  ],
  [
    'Four very small dragons hide in a very ordinary school.',
    'Vier sehr kleine Drachen verstecken sich in einer ganz normalen Schule.',
    'ארבעה דרקונים קטנים מאוד מתחבאים בבית ספר רגיל מאוד.',
  ],
  [
    'Two queens claim one throne, and a clerk keeps the books for both.',
    'Zwei Königinnen wollen einen Thron, und ein Schreiber führt beiden die Bücher.',
    'שתי מלכות תובעות כתר אחד, ופקיד אחד מנהל את הספרים של שתיהן.',
  ],
  [
    'Between midnight and four the smallest radio station of the country talks to anyone awake.',
    'Zwischen Mitternacht und vier spricht der kleinste Sender des Landes mit allen, die wach sind.',
    'בין חצות לארבע תחנת הרדיו הקטנה בארץ מדברת עם כל מי שעדיין ער.',
  ],
  [
    'A research ship wakes up where no ship has been sent.',
    'Ein Forschungsschiff erwacht, wohin nie ein Schiff geschickt wurde.',
    'ספינת מחקר מתעוררת במקום שאליו לא נשלחה שום ספינה.',
  ],
  [
    'After the harvest fire, the Castellan family has one season to save its name.',
    'Nach dem Brand zur Ernte hat die Familie Castellan eine Saison, um ihren Namen zu retten.',
    'אחרי השרפה בבציר, למשפחת קסטלן נשארה עונה אחת להציל את שמה.',
  ],
  [
    'An antiquarian and a pickpocket make an unlikely, and rather expensive, pair of investigators.',
    'Ein Antiquar und eine Taschendiebin ermitteln zusammen: ein ungleiches und recht teures Paar.',
    'סוחר עתיקות וכייסת הם צמד חוקרים לא צפוי, ודי יקר.',
  ],
  [
    'Foxes on the stairs, falcons on the bank: the animals that moved to town.',
    'Füchse auf der Treppe, Falken auf der Bank: die Tiere, die in die Stadt gezogen sind.',
    'שועלים במדרגות, בזים על גג הבנק: החיות שעברו לגור בעיר.',
  ],
  [
    'A perfect housing estate, four hundred cameras, and one evening without a recording.',
    'Eine perfekte Siedlung, vierhundert Kameras und ein Abend ohne Aufzeichnung.',
    'שכונה מושלמת, ארבע מאות מצלמות וערב אחד בלי הקלטה.',
  ],
  [
    'A ginger cat, a bathtub and the seven seas behind the garden wall.',
    'Ein roter Kater, eine Badewanne und die sieben Meere hinter der Gartenmauer.',
    'חתול ג׳ינג׳י, אמבטיה ושבעת הימים שמאחורי חומת הגינה.',
  ],
  [
    'They meet every Friday at the same station, for six minutes.',
    'Sie treffen sich jeden Freitag am selben Bahnhof, für sechs Minuten.',
    'הם נפגשים בכל יום שישי באותה תחנה, לשש דקות.',
  ],
  [
    'A caravan of merchants crosses a continent that is falling apart.',
    'Eine Karawane von Händlern durchquert einen Kontinent, der zerfällt.',
    'שיירת סוחרים חוצה יבשת שמתפרקת.',
  ],
  [
    'Six cooks, one empty fridge and sixty minutes.',
    'Sechs Köche, ein leerer Kühlschrank und sechzig Minuten.',
    'שישה טבחים, מקרר ריק אחד ושישים דקות.',
  ],
  [
    'The road into the valley is open all year. The road out is another matter.',
    'Die Straße ins Tal ist das ganze Jahr offen. Mit der Straße hinaus ist es etwas anderes.',
    'הדרך אל העמק פתוחה כל השנה. הדרך החוצה היא כבר עניין אחר.',
  ],
  [
    'The worst ice hockey team of the league gets the best accountant it ever had.',
    'Das schlechteste Eishockeyteam der Liga bekommt den besten Buchhalter, den es je hatte.',
    'קבוצת הוקי הקרח הגרועה בליגה מקבלת את רואה החשבון הטוב בתולדותיה.',
  ],
  [
    'The transport police know every tunnel, except one.',
    'Die Bahnpolizei kennt jeden Tunnel, bis auf einen.',
    'משטרת הרכבות מכירה כל מנהרה, חוץ מאחת.',
  ],
  [
    'Nuts, bolts and big ideas in the workshop of Grandma Torque.',
    'Schrauben, Muttern und große Ideen in der Werkstatt von Oma Dreh.',
    'ברגים, אומים ורעיונות גדולים בסדנה של סבתא בורג.',
  ],
  [
    'A star goes out, on schedule, and somebody has written the schedule.',
    'Ein Stern erlischt nach Plan, und jemand hat diesen Plan geschrieben.',
    'כוכב כבה בדיוק לפי לוח הזמנים, ומישהו כתב את הלוח.',
  ],
  [
    'The places that appear on maps, and the people who went to look for them.',
    'Orte, die auf Karten stehen, und die Menschen, die sie gesucht haben.',
    'המקומות שמופיעים במפות, והאנשים שיצאו לחפש אותם.',
  ],
  [
    'Five flatmates, one bathroom and a constitution with forty-one amendments.',
    'Fünf Mitbewohner, ein Bad und eine Verfassung mit einundvierzig Zusätzen.',
    'חמישה שותפים, חדר אמבטיה אחד וחוקה עם ארבעים ואחד תיקונים.',
  ],
  [
    'She has never lost a case. This one she would rather not win.',
    'Sie hat noch nie einen Fall verloren. Diesen würde sie lieber nicht gewinnen.',
    'היא מעולם לא הפסידה בתיק. בתיק הזה היא מעדיפה לא לנצח.',
  ],
  [
    'A pilot lands a plane that was reported lost nine years ago.',
    'Eine Pilotin landet ein Flugzeug, das seit neun Jahren als verschollen gilt.',
    'טייסת מנחיתה מטוס שדווח כאבוד לפני תשע שנים.',
  ],
  [
    'A year before the mast with the last crews who sail for a living.',
    'Ein Jahr vor dem Mast mit den Letzten, die vom Segeln leben.',
    'שנה על הסיפון עם אחרוני הצוותים שמתפרנסים מהפלגה.',
  ],
  [
    'Colours, numbers and a great deal of jumping.',
    'Farben, Zahlen und sehr viel Hüpfen.',
    'צבעים, מספרים והמון קפיצות.',
  ],
  [
    'One summer, one hotel, eleven guests and twelve broken hearts.',
    'Ein Sommer, ein Hotel, elf Gäste und zwölf gebrochene Herzen.',
    'קיץ אחד, מלון אחד, אחד עשר אורחים ושנים עשר לבבות שבורים.',
  ],
  [
    'Every season one trial, seen from the twelve chairs of the jury.',
    'Jede Staffel ein Prozess, gesehen von den zwölf Stühlen der Geschworenen.',
    'בכל עונה משפט אחד, מבעד לשנים עשר כיסאות המושבעים.',
  ],
  [
    'Musicians talk about the night when everything went wrong, and then play it right.',
    'Musiker erzählen vom Abend, an dem alles schiefging, und spielen ihn dann richtig.',
    'מוזיקאים מספרים על הערב שבו הכול השתבש, ואז מנגנים אותו כמו שצריך.',
  ],
  [
    'The workers of a foundry town build the century, and ask for a share of it.',
    'Die Arbeiter einer Gießereistadt bauen das Jahrhundert und wollen ihren Anteil daran.',
    'הפועלים של עיר יציקה בונים את המאה, ודורשים בה חלק.',
  ],
  [
    'Every week a hopeless garden, two experts and far too much rain.',
    'Jede Woche ein hoffnungsloser Garten, zwei Fachleute und viel zu viel Regen.',
    'בכל שבוע גינה חסרת תקווה, שני מומחים ויותר מדי גשם.',
  ],
  [
    'A folk choir records a song that should have stayed forgotten.',
    'Ein Volkschor nimmt ein Lied auf, das besser vergessen geblieben wäre.',
    'מקהלת עם מקליטה שיר שמוטב היה שיישאר נשכח.',
  ],
  [
    'A girl, a scooter and a new corner of the world in every episode.',
    'Ein Mädchen, ein Roller und in jeder Folge ein neues Stück Welt.',
    'ילדה, קורקינט ופינה חדשה בעולם בכל פרק.',
  ],
  [
    'Treasure hunters with a conscience, and therefore usually without a treasure.',
    'Schatzsucher mit Gewissen, und deshalb meist ohne Schatz.',
    'ציידי אוצרות עם מצפון, ולכן בדרך כלל בלי אוצר.',
  ],
  [
    'Behind the curtain of a theatre that plays a different catastrophe every night.',
    'Hinter dem Vorhang eines Theaters, das jeden Abend eine andere Katastrophe spielt.',
    'מאחורי המסך של תיאטרון שמעלה אסון אחר בכל ערב.',
  ],
  [
    'Two friends, two old motorcycles and the longest way home.',
    'Zwei Freunde, zwei alte Motorräder und der längste Weg nach Hause.',
    'שני חברים, שני אופנועים ישנים והדרך הארוכה ביותר הביתה.',
  ],
  [
    'When the networks fail, a lighthouse keeper becomes the best informed woman in Europe.',
    'Als die Netze ausfallen, wird eine Leuchtturmwärterin zur bestinformierten Frau Europas.',
    'כשהרשתות קורסות, שומרת מגדלור הופכת לאישה המעודכנת ביותר באירופה.',
  ],
  [
    'A street band plays one song for every coin, and each has a story.',
    'Eine Straßenband spielt für jede Münze ein Lied, und jedes hat eine Geschichte.',
    'להקת רחוב מנגנת שיר על כל מטבע, ולכל שיר יש סיפור.',
  ],
  // Episodes
  [
    'Somebody has to choose a side, and the clock is on nobody’s.',
    'Jemand muss sich entscheiden, und die Zeit spielt für niemanden.',
    'מישהו חייב לבחור צד, והזמן לא פועל לטובת אף אחד.',
  ],
  [
    'An old promise is called in on the worst possible day.',
    'Ein altes Versprechen wird eingefordert, am denkbar schlechtesten Tag.',
    'הבטחה ישנה נתבעת ביום הגרוע ביותר האפשרי.',
  ],
  [
    'A stranger knows more than anyone has told them.',
    'Ein Fremder weiß mehr, als ihm jemand erzählt hat.',
    'אדם זר יודע יותר ממה שסיפרו לו.',
  ],
  [
    'What was meant as a favour becomes a plan for everybody.',
    'Aus einem kleinen Gefallen wird ein Plan für alle.',
    'מה שהתחיל כטובה קטנה הופך לתוכנית של כולם.',
  ],
  [
    'One door too many is opened, and nobody wants to close it.',
    'Eine Tür zu viel geht auf, und niemand will sie schließen.',
    'דלת אחת יותר מדי נפתחת, ואיש לא רוצה לסגור אותה.',
  ],
];
