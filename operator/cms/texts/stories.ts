/** What programmes and films are about: in English, German and Hebrew. Stories that name their people stay English. */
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
    'מסילות הרכבת היפות ביותר, בלי שום מהירות.',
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
  // Other films, whole or by their first sentence
  [
    'Two sisters have not spoken since the funeral.',
    'Zwei Schwestern haben seit der Beerdigung nicht miteinander gesprochen.',
    'שתי אחיות לא דיברו מאז ההלוויה.',
  ],
  [
    'Everything is ready for the big day except the groom.',
    'Alles ist bereit für den großen Tag, nur der Bräutigam nicht.',
    'הכול מוכן ליום הגדול, חוץ מהחתן.',
  ],
  [
    'A night operator hears a call that was made a year ago.',
    'Eine Telefonistin hört in der Nacht einen Anruf, der ein Jahr alt ist.',
    'מוקדנית לילה שומעת שיחה שנעשתה לפני שנה.',
  ],
  [
    'A courier opens the wrong envelope.',
    'Ein Kurier öffnet den falschen Umschlag.',
    'שליח פותח את המעטפה הלא נכונה.',
  ],
  [
    'Six thieves, one vault and a guard who used to be the best of them.',
    'Sechs Diebe, ein Tresor und ein Wächter, der einmal der Beste von ihnen war.',
    'שישה גנבים, כספת אחת ושומר שהיה פעם הטוב שבהם.',
  ],
  [
    'Archive film, found in a cellar in 2019, tells a story that its makers never meant to tell.',
    'Archivfilm, 2019 in einem Keller gefunden, erzählt eine Geschichte, die seine Macher nie erzählen wollten.',
    'חומרי ארכיון שנמצאו במרתף ב-2019 מספרים סיפור שיוצריהם לא התכוונו לספר.',
  ],
  [
    'The expedition of 1897 was never found.',
    'Die Expedition von 1897 wurde nie gefunden.',
    'המשלחת של 1897 לא נמצאה מעולם.',
  ],
  [
    'The crew wakes eleven years early.',
    'Die Besatzung erwacht elf Jahre zu früh.',
    'הצוות מתעורר אחת עשרה שנים מוקדם מדי.',
  ],
  ['Earth has stopped answering.', 'Die Erde antwortet nicht mehr.', 'כדור הארץ הפסיק לענות.'],
  [
    'They agreed to meet again in ten years.',
    'Sie wollten sich in zehn Jahren wiedersehen.',
    'הם קבעו להיפגש שוב בעוד עשר שנים.',
  ],
  [
    'It was supposed to be the most boring holiday ever.',
    'Es sollten die langweiligsten Ferien aller Zeiten werden.',
    'זו הייתה אמורה להיות החופשה המשעממת בעולם.',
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
    'Every night at ten past three the telephone rings.',
    'Jede Nacht um zehn nach drei klingelt das Telefon.',
    'בכל לילה בשלוש ועשרה מצלצל הטלפון.',
  ],
  [
    'The village keeps its windows dark in November.',
    'Im November bleiben die Fenster des Dorfes dunkel.',
    'בנובמבר הכפר משאיר את החלונות חשוכים.',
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
    'From the first rehearsal to the last encore, a concert film that stays close to the hands.',
    'Von der ersten Probe bis zur letzten Zugabe: ein Konzertfilm, der nah an den Händen bleibt.',
    'מהחזרה הראשונה ועד ההדרן האחרון, סרט הופעה שנשאר קרוב לידיים.',
  ],
];
