/** What programmes and films are about: in English, German and Hebrew. Lists show only the first sentence of each. */
export const stories: [english: string, german: string, hebrew: string][] = [
  // Programmes
  [
    'The night behind us and the day ahead, with weather and traffic every quarter of an hour.',
    'Was in der Nacht war und was der Tag bringt, mit Wetter und Verkehr alle Viertelstunde.',
    'מה היה בלילה ומה צפוי ביום, עם מזג אוויר ותנועה בכל רבע שעה.',
  ],
  [
    'The latest from home and abroad.',
    'Das Neueste aus dem In- und Ausland.',
    'החדשות האחרונות מהארץ ומהעולם.',
  ],
  [
    'Correspondents on the stories behind the headlines.',
    'Korrespondenten über die Geschichten hinter den Schlagzeilen.',
    'כתבים על הסיפורים שמאחורי הכותרות.',
  ],
  [
    'Markets, companies and the price of everything.',
    'Märkte, Unternehmen und was alles kostet.',
    'שווקים, חברות והמחיר של הכול.',
  ],
  [
    'The day in depth, with guests in the studio.',
    'Der Tag im Detail, mit Gästen im Studio.',
    'היום לעומק, עם אורחים באולפן.',
  ],
  [
    'The forecast for land, coast and mountains.',
    'Die Vorhersage für Land, Küste und Berge.',
    'התחזית ליבשה, לחוף ולהרים.',
  ],
  [
    'One question, four guests and a live audience.',
    'Eine Frage, vier Gäste und Publikum im Saal.',
    'שאלה אחת, ארבעה אורחים וקהל באולפן.',
  ],
  ['Reports from around the country.', 'Berichte aus dem ganzen Land.', 'כתבות מכל רחבי הארץ.'],
  [
    'Live from the stadium, with studio, line-ups and every goal.',
    'Live aus dem Stadion, mit Studio, Aufstellungen und jedem Tor.',
    'בשידור חי מהאצטדיון, עם אולפן, הרכבים וכל השערים.',
  ],
  [
    'All goals, all cards, all excuses.',
    'Alle Tore, alle Karten, alle Ausreden.',
    'כל השערים, כל הכרטיסים, כל התירוצים.',
  ],
  [
    "Today's mountain stage, live to the finish.",
    'Die Bergetappe des Tages, live bis ins Ziel.',
    'קטע ההרים של היום, בשידור חי עד קו הסיום.',
  ],
  [
    'Tennis live from the main stadium.',
    'Tennis live aus dem Hauptstadion.',
    'טניס בשידור חי מהמגרש המרכזי.',
  ],
  ['The best bouts of the month.', 'Die besten Kämpfe des Monats.', 'הקרבות הטובים של החודש.'],
  [
    'Engines, tyres and team radio: the motor sport magazine.',
    'Motoren, Reifen und Boxenfunk: das Motorsportmagazin.',
    'מנועים, צמיגים ורשת הקשר: מגזין הספורט המוטורי.',
  ],
  ['Ski jumping and biathlon, live.', 'Skispringen und Biathlon, live.', 'קפיצות סקי וביאתלון, בשידור חי.'],
  [
    'Great players watch their greatest games again.',
    'Große Spieler sehen ihre größten Spiele noch einmal.',
    'שחקנים גדולים צופים שוב במשחקים הגדולים שלהם.',
  ],
  [
    'What is fresh today, and what to make of it.',
    'Was heute frisch ist und was man daraus macht.',
    'מה טרי היום, ומה מכינים ממנו.',
  ],
  [
    'Couples look for a house with a view, and a budget.',
    'Paare suchen ein Haus mit Aussicht, und das Geld dafür.',
    'זוגות מחפשים בית עם נוף, ועם תקציב.',
  ],
  [
    'Attics are emptied, experts are surprised.',
    'Dachböden werden leer, Fachleute staunen.',
    'עליות גג מתרוקנות, ומומחים מופתעים.',
  ],
  [
    'The most beautiful railway lines, in no hurry at all.',
    'Die schönsten Bahnstrecken, ganz ohne Eile.',
    'מסילות הרכבת היפות ביותר, בלי שום חיפזון.',
  ],
  [
    'Broken things and the people who love them.',
    'Kaputte Dinge und die Menschen, die sie lieben.',
    'דברים שבורים והאנשים שאוהבים אותם.',
  ],
  [
    'Guests, music and a cake by the hour.',
    'Gäste, Musik und jede Stunde ein Kuchen.',
    'אורחים, מוזיקה ועוגה בכל שעה.',
  ],
  [
    'Field notes from scientists in wild places.',
    'Notizen von Forschern aus der Wildnis.',
    'רשימות שטח של מדענים במקומות פראיים.',
  ],
  [
    'How they built it, without a computer.',
    'Wie sie es gebaut haben, ohne Computer.',
    'איך בנו את זה, בלי מחשב.',
  ],
  [
    'With the coast guard in the worst weather of the year.',
    'Mit der Küstenwache im schlimmsten Wetter des Jahres.',
    'עם משמר החופים במזג האוויר הגרוע של השנה.',
  ],
  [
    'Archaeologists open the ground, and old questions.',
    'Archäologen öffnen den Boden und alte Fragen.',
    'ארכאולוגים פותחים את האדמה, ושאלות ישנות.',
  ],
  [
    'What to see tonight, with and without a telescope.',
    'Was heute Nacht zu sehen ist, mit und ohne Teleskop.',
    'מה אפשר לראות הלילה, עם טלסקופ ובלעדיו.',
  ],
  [
    'A badger explains the forest, with songs.',
    'Ein Dachs erklärt den Wald, mit Liedern.',
    'גירית מסבירה את היער, עם שירים.',
  ],
  ['Every stop is a new story.', 'Jeder Halt ist eine neue Geschichte.', 'כל תחנה היא סיפור חדש.'],
  [
    'Crafts, jokes and one big mess.',
    'Basteln, Witze und ein großes Durcheinander.',
    'יצירה, בדיחות ובלגן אחד גדול.',
  ],
  [
    'Who took the school bell? Three friends investigate.',
    'Wer hat die Schulglocke? Drei Freunde ermitteln.',
    'מי לקח את פעמון בית הספר? שלושה חברים חוקרים.',
  ],
  [
    'A quiet story for the end of the day.',
    'Eine leise Geschichte zum Ende des Tages.',
    'סיפור שקט לסוף היום.',
  ],
  [
    'The forty biggest hits of the week.',
    'Die vierzig größten Hits der Woche.',
    'ארבעים הלהיטים הגדולים של השבוע.',
  ],
  [
    'One record, from the first groove to the last.',
    'Eine Platte, von der ersten Rille bis zur letzten.',
    'תקליט אחד, מהחריץ הראשון ועד האחרון.',
  ],
  [
    'New bands play live in a very small room.',
    'Neue Bands spielen live in einem sehr kleinen Raum.',
    'להקות חדשות מנגנות בהופעה חיה בחדר קטן מאוד.',
  ],
  [
    'An orchestra, a chapel and a great deal of wax.',
    'Ein Orchester, eine Kapelle und sehr viel Wachs.',
    'תזמורת, קפלה והרבה מאוד שעווה.',
  ],
  [
    'Four players, one buzzer and no shame.',
    'Vier Spieler, ein Buzzer und keine Scham.',
    'ארבעה שחקנים, זמזם אחד ואפס בושה.',
  ],
  [
    'Stand-up and sketches from the old brewery.',
    'Stand-up und Sketche aus der alten Brauerei.',
    'סטנדאפ ומערכונים מהמבשלה הישנה.',
  ],
  ['For grown-ups only.', 'Nur für Erwachsene.', 'למבוגרים בלבד.'],
  // Films of the banners
  [
    'A food critic has to run the worst kitchen in town.',
    'Ein Kritiker muss die schlechteste Küche der Stadt leiten.',
    'מבקר מסעדות צריך לנהל את המטבח הגרוע בעיר.',
  ],
  [
    'The only witness is the man she is looking for.',
    'Der einzige Zeuge ist der Mann, den sie sucht.',
    'העד היחיד הוא האיש שהיא מחפשת.',
  ],
  [
    'The distress call comes from their own ship.',
    'Der Notruf kommt vom eigenen Schiff.',
    'קריאת המצוקה מגיעה מהספינה שלהם.',
  ],
  [
    'The only way down leads through the mountain.',
    'Der einzige Weg hinunter führt durch den Berg.',
    'הדרך היחידה למטה עוברת בתוך ההר.',
  ],
  [
    'A retired boxer and his accountant open a bakery, and find that dough hits back.',
    'Ein Boxer im Ruhestand und sein Buchhalter eröffnen eine Bäckerei und merken: Der Teig schlägt zurück.',
    'מתאגרף בדימוס ורואה החשבון שלו פותחים מאפייה, ומגלים שהבצק מחזיר מכות.',
  ],
  [
    'Two years under water with the fish, the corals and the divers who keep a reef alive.',
    'Zwei Jahre unter Wasser mit Fischen, Korallen und den Tauchern, die ein Riff am Leben halten.',
    'שנתיים מתחת למים עם הדגים, האלמוגים והצוללנים ששומרים על שונית בחיים.',
  ],
  [
    'The caravan road ends at Karahan, but an old map shows one more town.',
    'Die Karawanenstraße endet in Karahan, doch eine alte Karte zeigt noch eine Stadt.',
    'דרך השיירות נגמרת בקראהאן, אבל במפה ישנה מופיעה עוד עיר אחת.',
  ],
  [
    'She came to Trieste to sell her grandmother’s flat, and the neighbour keeps hiding the keys.',
    'Sie will in Triest die Wohnung ihrer Großmutter verkaufen, und der Nachbar versteckt immer wieder die Schlüssel.',
    'היא באה לטריאסטה למכור את הדירה של סבתה, והשכן ממשיך להחביא את המפתחות.',
  ],
  [
    'Pip has fetched the moon, and must put it back.',
    'Pip hat den Mond geholt und muss ihn zurückbringen.',
    'פיפ הוריד את הירח, וצריך להחזיר אותו.',
  ],
  [
    'Captain Bo follows the crumbs above the clouds.',
    'Käpt’n Bo folgt den Krümeln über den Wolken.',
    'קפטן בו הולך בעקבות הפירורים מעל העננים.',
  ],
  [
    'One train, no driver, and twins who never agree.',
    'Ein Zug, kein Fahrer und Zwillinge, die nie einig sind.',
    'רכבת אחת בלי נהג, ותאומים שאף פעם לא מסכימים.',
  ],
  [
    'Mina asks who is on strike in the cloud factory.',
    'Mina fragt, wer in der Wolkenfabrik streikt.',
    'מינה בודקת מי שובת במפעל העננים.',
  ],
  // Other films
  [
    'After twenty years a daughter comes home to sell the family house, and finds that the neighbours have kept a secret for just as long.',
    'Nach zwanzig Jahren will eine Tochter das Elternhaus verkaufen und merkt, dass die Nachbarn ebenso lange ein Geheimnis hüten.',
    'אחרי עשרים שנה בת חוזרת למכור את בית המשפחה, ומגלה שהשכנים שומרים סוד בדיוק אותו זמן.',
  ],
  [
    'When the shipyard closes, a stubborn foreman decides to build one more boat, with nobody to buy it.',
    'Als die Werft schließt, baut ein sturer Vorarbeiter noch ein Boot, das niemand kaufen will.',
    'כשהמספנה נסגרת, מנהל עבודה עקשן מחליט לבנות עוד סירה אחת, בלי שום קונה.',
  ],
  [
    'Two sisters have not spoken since the funeral. A letter forces them into one car for three days.',
    'Zwei Schwestern haben seit der Beerdigung nicht miteinander gesprochen. Ein Brief zwingt sie für drei Tage in ein Auto.',
    'שתי אחיות לא דיברו מאז ההלוויה. מכתב אחד מכריח אותן לנסוע יחד שלושה ימים.',
  ],
  [
    'It was only a small lie at a family dinner. By the weekend, half the town has bought tickets.',
    'Es war nur eine kleine Lüge beim Familienessen. Am Wochenende hat die halbe Stadt Karten gekauft.',
    'זה היה רק שקר קטן בארוחה משפחתית. עד סוף השבוע חצי עיר כבר קנתה כרטיסים.',
  ],
  [
    'A strict accountant inherits a failing amusement park, and a clown who refuses to leave it.',
    'Eine strenge Buchhalterin erbt einen maroden Freizeitpark und einen Clown, der nicht gehen will.',
    'רואת חשבון קפדנית יורשת לונה פארק כושל, וליצן שמסרב לעזוב אותו.',
  ],
  [
    'Everything is ready for the big day except the groom.',
    'Alles ist bereit für den großen Tag, nur der Bräutigam nicht.',
    'הכול מוכן ליום הגדול, חוץ מהחתן.',
  ],
  [
    'A night operator hears a call that was made a year ago. The caller is still missing.',
    'Eine Telefonistin hört in der Nacht einen Anruf, der ein Jahr alt ist. Die Anruferin wird noch immer vermisst.',
    'מוקדנית לילה שומעת שיחה שנעשתה לפני שנה. המתקשרת עדיין נעדרת.',
  ],
  [
    'She has ninety minutes to prove that the most trusted person in the building does not exist.',
    'Sie hat neunzig Minuten, um zu beweisen, dass es den Menschen, dem hier alle vertrauen, nicht gibt.',
    'יש לה תשעים דקות להוכיח שהאדם שכולם בבניין סומכים עליו בכלל לא קיים.',
  ],
  [
    'A courier opens the wrong envelope. From then on every clock in the city seems to run against him.',
    'Ein Kurier öffnet den falschen Umschlag. Von da an scheint jede Uhr der Stadt gegen ihn zu laufen.',
    'שליח פותח את המעטפה הלא נכונה. מאותו רגע נדמה שכל שעון בעיר רץ נגדו.',
  ],
  [
    'Two weeks before an inspector retires, an old case walks into the station and confesses.',
    'Zwei Wochen vor der Pension der Kommissarin kommt ein alter Fall auf die Wache und gesteht.',
    'שבועיים לפני שהפקחית פורשת, תיק ישן נכנס לתחנה ומתוודה.',
  ],
  [
    'Six thieves, one vault and a guard who used to be the best of them. The plan allows for everything but loyalty.',
    'Sechs Diebe, ein Tresor und ein Wächter, der einmal der Beste von ihnen war. Der Plan bedenkt alles, nur die Treue nicht.',
    'שישה גנבים, כספת אחת ושומר שהיה פעם הטוב שבהם. התוכנית מביאה בחשבון הכול, חוץ מנאמנות.',
  ],
  [
    'A village of three hundred people, and each of them saw the victim leave at a different hour.',
    'Ein Dorf mit dreihundert Menschen, und jeder sah das Opfer zu einer anderen Stunde gehen.',
    'כפר של שלוש מאות תושבים, וכל אחד מהם ראה את הקורבן עוזב בשעה אחרת.',
  ],
  [
    'Four hundred days where few cameras have been allowed: a quiet, astonishing film.',
    'Vierhundert Tage an einem Ort, den kaum eine Kamera je sah: ein leiser, erstaunlicher Film.',
    'ארבע מאות ימים במקום שמעט מצלמות הורשו להיכנס אליו: סרט שקט ומפתיע.',
  ],
  [
    'Archive film, found in a cellar in 2019, tells a story that its makers never meant to tell.',
    'Archivfilm, 2019 in einem Keller gefunden, erzählt eine Geschichte, die seine Macher nie erzählen wollten.',
    'חומרי ארכיון שנמצאו במרתף ב-2019 מספרים סיפור שיוצריהם לא התכוונו לספר.',
  ],
  [
    'Patience and very long lenses show a world that starts where the road ends.',
    'Geduld und sehr lange Objektive zeigen eine Welt, die beginnt, wo die Straße endet.',
    'סבלנות ועדשות ארוכות מאוד מגלות עולם שמתחיל במקום שבו הכביש נגמר.',
  ],
  [
    'Half a map, a leaking boat and a rival who knows the way: what could go wrong?',
    'Eine halbe Karte, ein leckes Boot und eine Rivalin, die den Weg kennt: Was soll da schiefgehen?',
    'חצי מפה, סירה דולפת ויריבה שמכירה את הדרך: מה כבר יכול להשתבש?',
  ],
  [
    'The expedition of 1897 was never found. Its last message leads into the storm season.',
    'Die Expedition von 1897 wurde nie gefunden. Ihre letzte Nachricht führt mitten in die Zeit der Stürme.',
    'המשלחת של 1897 לא נמצאה מעולם. ההודעה האחרונה שלה מובילה היישר אל עונת הסערות.',
  ],
  [
    'A museum guard discovers that the least visited room holds a door, and that somebody has used it before.',
    'Eine Museumswärterin entdeckt im einsamsten Saal eine Tür, und dass schon jemand hindurchgegangen ist.',
    'שומרת במוזיאון מגלה דלת באולם הנידח ביותר, ומישהו כבר עבר בה לפניה.',
  ],
  [
    'The crew wakes eleven years early. There is one bed too many, and it is still warm.',
    'Die Besatzung erwacht elf Jahre zu früh. Ein Bett ist zu viel, und es ist noch warm.',
    'הצוות מתעורר אחת עשרה שנים מוקדם מדי. יש מיטה אחת יותר מדי, והיא עדיין חמה.',
  ],
  [
    'Earth has stopped answering. The engineer can repair the antenna or the oxygen, not both.',
    'Die Erde antwortet nicht mehr. Die Ingenieurin kann die Antenne reparieren oder den Sauerstoff, nicht beides.',
    'כדור הארץ הפסיק לענות. המהנדסת יכולה לתקן את האנטנה או את החמצן, לא את שניהם.',
  ],
  [
    'A machine built to forecast the weather begins to forecast people, and is wrong only about its maker.',
    'Eine Maschine für die Wettervorhersage sagt plötzlich Menschen vorher und irrt sich nur bei ihrer Erfinderin.',
    'מכונה שנבנתה לחזות את מזג האוויר מתחילה לחזות אנשים, וטועה רק לגבי הממציאה שלה.',
  ],
  [
    'She misses the last train by a minute, and spends the night talking to the man who closed its doors.',
    'Sie verpasst den letzten Zug um eine Minute und redet die ganze Nacht mit dem Mann, der die Türen schloss.',
    'היא מאחרת לרכבת האחרונה בדקה, ומדברת כל הלילה עם האיש שסגר את הדלתות.',
  ],
  [
    'They agreed to meet again in ten years. Only one of them remembers which bridge.',
    'Sie wollten sich in zehn Jahren wiedersehen. Nur einer von beiden weiß noch, auf welcher Brücke.',
    'הם קבעו להיפגש שוב בעוד עשר שנים. רק אחד מהם זוכר על איזה גשר.',
  ],
  [
    'A translator falls for the author of a book that she has been translating rather too freely.',
    'Eine Übersetzerin verliebt sich in den Autor eines Buches, das sie etwas zu frei übersetzt.',
    'מתרגמת מתאהבת בסופר שאת ספרו היא מתרגמת בחופשיות רבה מדי.',
  ],
  [
    'It was supposed to be the most boring holiday ever. Then the garden shed took off.',
    'Es sollten die langweiligsten Ferien aller Zeiten werden. Dann hob der Gartenschuppen ab.',
    'זו הייתה אמורה להיות החופשה המשעממת בעולם. ואז המחסן בגינה המריא.',
  ],
  [
    'Nobody believes in it any more, except one small inventor, one large dog and a very worried postman.',
    'Niemand glaubt mehr daran, außer einer kleinen Erfinderin, einem großen Hund und einem sehr besorgten Postboten.',
    'איש כבר לא מאמין בזה, חוץ מממציאה קטנה, כלב גדול ודוור מודאג מאוד.',
  ],
  [
    'To win back the town fair, the smallest team needs the biggest idea, and perhaps a little glue.',
    'Um das Stadtfest zurückzugewinnen, braucht das kleinste Team die größte Idee, und vielleicht etwas Kleber.',
    'כדי להחזיר את היריד העירוני, הקבוצה הקטנה ביותר צריכה את הרעיון הגדול ביותר, ואולי קצת דבק.',
  ],
  [
    'The old house is sold with all its furniture, and with one tenant whom nobody mentioned.',
    'Das alte Haus wird mit allen Möbeln verkauft, und mit einem Mieter, den niemand erwähnt hat.',
    'הבית הישן נמכר עם כל הרהיטים, ועם דייר אחד שאיש לא הזכיר.',
  ],
  [
    'Every night at ten past three the telephone rings. On the seventh night somebody answers.',
    'Jede Nacht um zehn nach drei klingelt das Telefon. In der siebten Nacht hebt jemand ab.',
    'בכל לילה בשלוש ועשרה מצלצל הטלפון. בלילה השביעי מישהו עונה.',
  ],
  [
    'The village keeps its windows dark in November. On the first, a stranger arrives with a lamp.',
    'Im November bleiben die Fenster des Dorfes dunkel. Am Ersten kommt eine Fremde mit einer Lampe.',
    'בנובמבר הכפר משאיר את החלונות חשוכים. באחד בחודש מגיעה זרה עם מנורה.',
  ],
  [
    'In 1643 the army is at the gates, the treasury is empty, and only the printer knows why.',
    '1643 steht das Heer vor den Toren, die Schatzkammer ist leer, und nur der Drucker weiß, warum.',
    'שנת 1643: הצבא בשערים, האוצר ריק, ורק הדפס יודע למה.',
  ],
  [
    'Between two crowns and three wars, a young widow makes herself indispensable to everyone who wants her gone.',
    'Zwischen zwei Kronen und drei Kriegen macht sich eine junge Witwe allen unentbehrlich, die sie loswerden wollen.',
    'בין שני כתרים לשלוש מלחמות, אלמנה צעירה הופכת את עצמה להכרחית לכל מי שרוצה להיפטר ממנה.',
  ],
  [
    'A mapmaker draws a river where there is none, and two kingdoms march to defend it.',
    'Ein Kartenzeichner erfindet einen Fluss, und zwei Königreiche ziehen aus, um ihn zu verteidigen.',
    'משרטט מפות מצייר נהר שאינו קיים, ושתי ממלכות יוצאות להגן עליו.',
  ],
  [
    'Twelve cameras, one take and a farewell concert in front of eight thousand friends.',
    'Zwölf Kameras, eine Aufnahme und ein Abschiedskonzert vor achttausend Freunden.',
    'שתים עשרה מצלמות, צילום אחד וקונצרט פרידה מול שמונת אלפים חברים.',
  ],
  [
    'The evening that was nearly cancelled: a borrowed band plays the set of its life.',
    'Der Abend, der fast ausfiel: Eine geliehene Band spielt das Konzert ihres Lebens.',
    'הערב שכמעט בוטל: להקה שאולה נותנת את ההופעה של חייה.',
  ],
  [
    'From the first rehearsal to the last encore, a concert film that stays close to the hands.',
    'Von der ersten Probe bis zur letzten Zugabe: ein Konzertfilm, der nah an den Händen bleibt.',
    'מהחזרה הראשונה ועד ההדרן האחרון, סרט הופעה שנשאר קרוב לידיים.',
  ],
];
