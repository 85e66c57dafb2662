/** Texts of payments and subscriptions that the client's own table lacks. */
export const hebrewCommerce: Record<string, string> = {
  'common.pay': 'תשלום',
  'common.payment': 'תשלום',
  'payments.bankSlip.actions.cancel': 'ביטול המינוי',
  'payments.bankSlip.actions.copiedToClipboard': 'המספר הועתק',
  'payments.bankSlip.actions.print': 'הדפסת שובר התשלום',
  'payments.dialog.ppvDisclaimer': 'הגישה מוגבלת לשעות השידור. הקלטה וצפייה נדחית אינן זמינות.',
  'payments.dialog.ppvTitle': 'צפייה בתשלום',
  'payments.error.adyen.cvcDeclined': 'קוד האבטחה של הכרטיס שגוי.',
  'payments.error.adyen.generic.message': 'התשלום נכשל. ודאו שפרטי התשלום נכונים ושיש יתרה מספקת.',
  'payments.error.adyen.generic.title': 'בעיה בתשלום',
  'payments.error.adyen.invalidBillingAddress': 'התשלום נכשל. בדקו את הכתובת לחיוב ונסו שוב.',
  'payments.error.adyen.invalidSocialSecurityNumber': 'התשלום נכשל. בדקו את מספר ה-CPF/CNPJ ונסו שוב.',
  'payments.error.adyen.threeDNotAuthenticated': 'אימות 3D Secure לא הושלם.',
  'payments.error.alreadyAcquiredPPV': 'המוצר כבר נרכש',
  'payments.error.expenditureLimit.message': 'הרכישה נכשלה כי הגעתם לתקרת ההוצאות',
  'payments.error.expenditureLimit.title': 'שגיאת רכישה',
  'payments.method.closeCreditCardFormConfirmationPopup.message':
    'לסגור את טופס כרטיס האשראי?\nלא מומלץ לסגור אותו אם עיבוד הפרטים כבר החל.',
  'payments.method.closeCreditCardFormConfirmationPopup.title': 'סגירת טופס הכרטיס',
  'payments.orderDetails.cancelOrderDescription': 'לביטול לחצו על "ביטול הזמנה"',
  'payments.orderDetails.cancelSuccess': 'ההזמנה בוטלה.',
  'payments.orderDetails.discount': 'הנחה:',
  'payments.orderDetails.orderNumber': 'מספר הזמנה:',
  'payments.orderDetails.oxxoReceipt': 'שובר OXXO',
  'payments.orderDetails.payDescription': 'טרם שולם',
  'payments.orderDetails.priceAndBillingPeriod': 'מחיר ותקופת חיוב:',
  'payments.oxxo.purchaseTerms': 'התשלום ייקלט 24 שעות לאחר ביצועו ואינו ניתן להחזר (פרטים בתנאי השימוש).',
  'payments.paymentIsBeingProcessed': 'התשלום בטיפול',
  'payments.paymentProcessed': 'התשלום בטיפול. רעננו את הדף מאוחר יותר.',
  'payments.vouchers.discountDescription.nonRecurringSubscription':
    'עם השובר, המינוי {{planName}} יעלה {{discountedPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.limitedBillingPeriods_one':
    'עם השובר, התשלום הראשון על {{planName}} יהיה {{discountedPrice}}, ולאחר מכן {{originalPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.limitedBillingPeriods_other':
    'עם השובר, המינוי {{planName}} יעלה {{discountedPrice}} למשך {{billings}} תקופות חיוב, ולאחר מכן {{originalPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.limitedBillingPeriods_two':
    'עם השובר, המינוי {{planName}} יעלה {{discountedPrice}} בשתי תקופות החיוב הראשונות, ולאחר מכן {{originalPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.unlimitedBillingPeriods':
    'עם השובר, המינוי {{planName}} יעלה {{discountedPrice}} במקום {{originalPrice}} כל עוד הוא פעיל.',
  'payments.vouchers.enterVoucherCode': 'הזינו קוד שובר',
  'payments.vouchers.errors.invalidPromoCode': 'קוד השובר אינו תקף.',
  'payments.vouchers.giftCodeActivated': 'קוד המתנה הופעל',
  'payments.vouchers.giftDescription.acquireSubscription':
    'עם השובר תקבלו את המינוי {{planName}} עד {{endDate}}.',
  'payments.vouchers.giftDescription.extendSubscription':
    'עם השובר, המינוי {{planName}} יישאר פעיל עד {{endDate}}.',
  'payments.vouchers.manageVoucherCode': 'ניהול קוד השובר',
  'payments.vouchers.promoCodeActivated': 'קוד ההטבה הופעל',
  'registration.cancelSubscription.cancelSubscriptionAlreadyActiveNotPossible':
    'לא ניתן לבטל את המינוי כעת. התשלום כבר נקלט.',
  'registration.selectResult.freePlan.success.message': 'המינוי שלכם פעיל',
  'registration.selectResult.freePlan.success.title': 'החשבון נוצר והמינוי הופעל',
  'registration.selectResult.paymentPossibleOnAnotherDevice.message':
    'החשבון נוצר. השלימו את רכישת המינוי במכשיר אחר. כשהמינוי יהיה פעיל תוכלו להמשיך כאן.',
  'registration.selectResult.paymentPossibleOnAnotherDevice.title': 'לא ניתן לרכוש מינוי במכשיר זה',
  'registration.selectResult.registrationIncomplete.message':
    'לא הצלחנו להשלים את ההרשמה. נסו שוב ומלאו את כל הפרטים.',
  'registration.selectResult.registrationIncomplete.title': 'ההרשמה לא הושלמה',
  'registration.subscriptionSummary.bankSlipAccessInfo':
    'הגישה תיפתח עם אישור התשלום (בדרך כלל תוך 3-4 ימים).',
  'registration.subscriptionSummary.bankSlipTitle':
    'שלמו באמצעות שובר התשלום כדי ליהנות מכל התכנים של {{subscriptionName}}',
  'registration.subscriptionSummary.oxxo.action.browseCatalog': 'עיון בקטלוג',
  'registration.subscriptionSummary.oxxo.action.cancelOrder': 'ביטול הזמנה',
  'registration.subscriptionSummary.oxxo.action.saveReceipt': 'שמירת השובר',
  'registration.subscriptionSummary.oxxo.subtitle':
    'שלחנו את השובר אל {{email}}, והוא זמין גם בדף ההזמנות. הציגו אותו בכל סניף OXXO עד {{expiry}} כדי לשלם. לאחר מכן השובר יפוג.',
  'registration.subscriptionSummary.oxxo.title': 'הרכישה ממתינה לתשלום',
  'registration.subscriptionSummary.printBankSlip': 'הדפסת שובר התשלום',
  'registration.subscriptionSummary.subtitle': 'סיכום המינוי',
  'subscription.cancelSubscription.cancelOptionAtEnd': 'ביטול בסוף תקופת החיוב ({{endTime}})',
  'subscription.cancelSubscription.cancelOptionToday': 'ביטול היום (החזר של {{amountToRefund}})',
  'subscription.cancelSubscription.cancelSubscription': 'ביטול המינוי',
  'subscription.cancelSubscription.confirmCancelPendingSubscriptionBankSlip':
    'לבטל את המינוי הממתין? לא נוכל להחזיר אוטומטית תשלום שכבר בוצע בשובר.',
  'subscription.cancelSubscription.confirmCancelPendingSubscriptionOxxo':
    'לבטל את המינוי הממתין? לא נוכל להחזיר אוטומטית תשלום שכבר בוצע ב-OXXO.',
  'subscription.cancelSubscription.voucherInfo': 'הביטול יגרום לאובדן כל הטבות השובר.',
  'subscription.changePlan.downgradeConfirmation': 'לעבור למסלול {{newPlanName}}?',
  'subscription.changePlan.immediateUpgradeNextBillingPeriodExtended':
    'המסלול {{newPlanName}} יופעל מיד. לא תחויבו עד {{targetBillingPeriodEnd}}.',
  'subscription.changePlan.subscriptionResult.bankSlipMessage':
    'הגישה תיפתח עם אישור התשלום (בדרך כלל תוך 3-4 ימים).',
  'subscription.changePlan.subscriptionResult.bankSlipTitle':
    'שלמו באמצעות שובר התשלום כדי ליהנות מכל התכנים',
  'subscription.changePlan.subscriptionResult.downgrade': 'המסלול החדש יופעל בתחילת תקופת החיוב הבאה.',
  'subscription.changePlan.subscriptionResult.regularPriceNote':
    'לאחר תקופת החיוב הראשונה תחויבו במחיר הרגיל, {{newPlanPrice}}.',
  'subscription.changePlan.subscriptionResult.upgrade': 'צפייה מהנה!',
  'subscription.changePlan.upgradeConfirmation': 'לשדרג למסלול {{newPlanName}}?',
  'subscription.changePlan.upgradeDescription.fromNextPeriod':
    'המסלול הנוכחי בתוקף עד סוף תקופת החיוב.\nהחל מ-{{currentPlanEndTime}} תחויבו ב-{{newPlanPrice}}.',
  'subscription.changePlan.upgradeDescription.immediate': 'השינוי ייכנס לתוקף מיד.',
  'subscription.changePlan.upgradeDescription.immediateNextBillingPeriodExtended':
    'השינוי ייכנס לתוקף מיד.\nהחיוב הקבוע בסך {{newPlanPrice}} יתחיל ב-{{targetBillingPeriodEnd}}. עד אז לא תחויבו.',
  'subscription.changePlan.upgradeDescription.immediatePriceIncreased':
    'השינוי ייכנס לתוקף מיד. תחויבו כעת ב-{{prorationPrice}}.\nלאחר תקופת החיוב הראשונה תחויבו ב-{{newPlanPrice}}.',
  'subscription.checkSubscriptionScreen.browseCatalog': 'עיון בקטלוג',
  'subscription.checkSubscriptionScreen.cancelledMessageDevice':
    'לצפייה נדרש מינוי פעיל.\nבחרו מסלול באתר שלנו.\nאם כבר בחרתם, לחצו על "המשך".',
  'subscription.checkSubscriptionScreen.cancelledMessageWeb':
    'לצפייה נדרש מינוי פעיל.\nלחצו על "המשך" כדי לבחור מסלול.',
  'subscription.checkSubscriptionScreen.cancelledTitle': 'אין לכם מינוי פעיל',
  'subscription.checkSubscriptionScreen.freePlan.success.title': 'המסלול נבחר בהצלחה',
  'subscription.checkSubscriptionScreen.inactive': 'המינוי עדיין אינו פעיל. נסו שוב בעוד כמה דקות.',
  'subscription.checkSubscriptionScreen.menuLabel': 'מינוי',
  'subscription.checkSubscriptionScreen.pausedTitle': 'המינוי שלכם מוקפא',
  'subscription.checkSubscriptionScreen.paymentComplete': 'התשלום הושלם',
  'subscription.checkSubscriptionScreen.paymentProblem': 'בעיה בתשלום',
  'subscription.checkSubscriptionScreen.suspendedMessageDevice':
    'המינוי הושעה עקב בעיה בתשלום.\nבדקו את אמצעי התשלום באתר שלנו.\nאם כבר בדקתם, לחצו על "המשך".',
  'subscription.checkSubscriptionScreen.suspendedMessageWeb':
    'המינוי הושעה עקב בעיה בתשלום.\nלחצו על "המשך" כדי לבדוק את אמצעי התשלום.',
  'subscription.checkSubscriptionScreen.suspendedTitle': 'המינוי שלכם הושעה',
  'subscription.error.internal': 'אירעה שגיאה בטיפול בהזמנה. נסו שוב מאוחר יותר. קוד שגיאה: {{errorCode}}',
  'subscription.manage.actionsAllowed.title': 'ניהול המסלול',
  'subscription.manage.actionsNotAllowed.title': 'פרטי המסלול',
  'subscription.oxxoReceipt.instructions':
    'שלחנו את השובר אל {{userEmail}}, והוא זמין גם בדף ההזמנות. הציגו אותו בכל סניף OXXO עד {{expirationDate}} כדי לשלם. לאחר מכן השובר יפוג.',
  'subscription.oxxoReceipt.price': 'מחיר:',
  'subscription.oxxoReceiptPopup.saveReceipt': 'שמירת השובר',
  'subscription.oxxoReceiptPopup.title': 'הרכישה ממתינה לתשלום',
  'subscription.paused': 'מוקפא',
  'subscription.payForBilling.error.PaymentAlreadyFinished': 'התשלום כבר בוצע',
  'subscription.payForBilling.success': 'התשלום נקלט בהצלחה',
  'subscription.payForBilling.title':
    'שלמו באמצעות {{paymentMethodTypeDescription}} כדי ליהנות מכל התכנים של Kavrin TV',
  'subscription.planOptionLabel.nonRecurring': 'ללא חידוש',
  'subscription.purchase.adyen.choosePaymentMethod': 'בחרו אמצעי תשלום',
  'subscription.purchase.adyen.loseAccessWarning':
    'תקופת החיוב הבאה מתחילה בעוד פחות מ-{{days}} ימים. אם התשלום יתעכב, הגישה עלולה להיפסק.',
  'subscription.purchase.adyen.phoneNumberRequired': 'מטעמי אבטחה יש להזין מספר טלפון.',
  'subscription.purchase.popup.paymentMethodLabels.stripe': 'תשלום בכרטיס',
  'subscription.restore.changePlanFailsMessage':
    'המינוי חודש, אך לא הצלחנו לשנות את המסלול. נסו שוב דרך ניהול המינוי.',
  'subscription.restore.changePlanFailsTitle': 'אירעה בעיה',
  'subscription.restore.enterPin': 'הזינו קוד סודי לחידוש המינוי',
  'subscription.restore.immediateUpgrade':
    'המינוי {{subscriptionName}} יחודש במסלול {{newPlanName}}, שיופעל מיד.',
  'subscription.restore.immediateUpgradeNextBillingPeriodExtended':
    'המינוי {{subscriptionName}} יחודש במסלול {{newPlanName}}, שיופעל מיד. לא תחויבו עד {{targetBillingPeriodEnd}}.',
  'subscription.restore.immediateUpgradePriceDecreased':
    'המינוי {{subscriptionName}} יחודש במסלול {{newPlanName}}, שיופעל מיד. החיוב הבא יופחת ב-{{prorationPrice}}.',
  'subscription.restore.immediateUpgradePriceIncreased':
    'המינוי {{subscriptionName}} יחודש במסלול {{newPlanName}}, שיופעל מיד. תחויבו בתוספת של {{prorationPrice}} על התקופה הנוכחית.',
  'subscription.restore.pinPopupMessageWithoutChangePlan': 'המינוי {{name}} יחודש במסלול {{current}}',
  'subscription.restore.restoreFailsPopupMessage': 'לא הצלחנו לחדש את המינוי. נסו שוב מאוחר יותר.',
  'subscription.restore.restoreFailsPopupTitle': 'מצטערים',
  'subscription.restore.restoreSuccessfulPopupMessage': 'המינוי חודש בהצלחה!',
  'subscription.restore.restoreSuccessfulPopupTitle': 'ברכותינו!',
  'subscription.result.backToPayment': 'חזרה לאמצעי התשלום',
  'subscription.result.congratulations': 'ברכותינו!',
  'subscription.result.negativeTitle': 'בעיה בתשלום',
  'subscription.result.paymentTypes.boletoBancario': 'שובר תשלום',
  'subscription.result.paymentTypes.creditCard': 'כרטיס אשראי',
  'subscription.result.paymentTypes.none': 'אין',
  'subscription.result.paymentTypes.voucher': 'קוד מתנה',
  'subscription.result.positiveSubtitle': 'הגישה אל {{subscriptionName}} נפתחה!',
  'subscription.result.positiveTitle': 'ברוכים הבאים!',
  'subscription.result.summaryTitle': 'סיכום המינוי',
  'subscription.retryPayment.processingPayment': 'התשלום בטיפול',
  'subscription.returnPolicyDescription':
    'בביטול מוקדם ההחזר מחושב לפי {{price}} / {{period}} של שימוש. פרטים בתנאי השימוש.',
  'subscription.tile.activityPeriod': 'תקופת פעילות:',
  'subscription.tile.cancelOrder': 'ביטול הזמנה',
  'subscription.tile.expirationDate': 'בתוקף עד:',
  'subscription.tile.free': 'חינם',
  'subscription.tile.gift': 'מתנה',
  'subscription.tile.makePayment': 'לתשלום',
  'subscription.tile.oxxoReceipt': 'שובר OXXO',
  'subscription.tile.payment': 'תשלום:',
  'subscription.tile.price': 'מחיר:',
  'subscription.tile.restore': 'חידוש',
  'subscription.tile.scheduledToCancelOn': 'יבוטל בתאריך:',
  'subscription.tile.viewDetails': 'הצגה',
  'subscription.unlimitedBillingPeriod': 'ללא הגבלה',
  'subscription.unsubscribeButton': 'ביטול המינוי',
  'upsell.callToUnsubscribe': 'לביטול המינוי התקשרו לשירות הלקוחות',
  'upsell.confirmationText': 'לשלוח בקשה לביטול המינוי?',
  'upsell.pendingUnsubscription': 'הביטול בטיפול',
  'upsell.purchaseSuccess': 'הרכישה הושלמה',
  'upsell.refreshChannelListFailed':
    'רשימת הערוצים תתעדכן אוטומטית, אך הפעם זה לוקח יותר זמן. בינתיים אפשר לצפות בתכנים אחרים או לרענן.',
  'upsell.unsubscribeAlreadyRequestedError':
    'כבר ביקשתם לבטל את המינוי ממכשיר אחר. הטיפול בבקשה עשוי להימשך כמה ימים.',
  'upsell.unsubscribeSuccess': 'בקשת הביטול התקבלה',
};
