/** Texts of the players that the client's own table lacks. */
export const hebrewPlayer: Record<string, string> = {
  'chromecast.errors.senderVersionTooLow': 'יש לעדכן את האפליקציה לפני השימוש ב-Chromecast.',
  'chromecast.errors.unexpectedError': 'השידור למכשיר נכשל. נסו שוב מאוחר יותר.',
  'common.previousEvent': 'התוכנית הקודמת',
  'mediaPlayer.adBreak': 'פרסומות: {{index}}/{{numberOfAds}}',
  'mediaPlayer.liveEventPopup.earlyEnd': 'השידור החי הסתיים.',
  'mediaPlayer.liveEventPopup.waitForLive': 'אנא המתינו, השידור החי טרם התחיל.',
  'playbackError.entitlementCheckError.message': 'לא ניתן היה לבדוק את הרשאת הצפייה. נסו שוב מאוחר יותר.',
  'playbackError.hdcpError': 'תקלת HDCP. חברו כבל HDMI אחר ישירות לטלוויזיה.',
  'playbackError.notViewableOnDevice.message': 'לא ניתן לנגן את התוכן במכשיר זה.',
  'playbackError.sourceMetadataCorrupted.message': 'נתוני התוכן פגומים.',
  'playbackRestore.playbackWillNotBeRestored': 'לא ניתן לחדש את הניגון',
  'playbackRestore.restoringPlayback': 'ננסה לחדש את הניגון בקרוב',
  'ppv.paywallMessage':
    'הצפייה בתוכנית המשודרת כעת כרוכה בתשלום. בחרו "מידע נוסף" לפרטים ולאפשרויות רכישה. תוכניות נוספות בתשלום מסומנות בלוח השידורים.',
};
