/** Texts of payments and subscriptions that the client's own table lacks. */
export const germanCommerce: Record<string, string> = {
  'common.details': 'Details',
  'common.pay': 'Bezahlen',
  'common.payment': 'Zahlung',
  'common.startWatching': 'Jetzt ansehen',
  'filter.canceled': 'storniert',
  'filter.download.failed': 'Download fehlgeschlagen',
  'filter.failed': 'fehlgeschlagen',
  'filter.paymentFailed': 'abgelehnt',
  'filter.pending': 'offen',
  'filter.processingPayment': 'Zahlung in Bearbeitung',
  'filter.show': 'Anzeigen',
  'filter.success': 'bezahlt',
  'filter.unpaid': 'unbezahlt',
  'payments.bankSlip.actions.cancel': 'Abo kündigen',
  'payments.bankSlip.actions.copiedToClipboard': 'Die Nummer wurde kopiert',
  'payments.bankSlip.actions.print': 'Zahlschein drucken',
  'payments.card.current': 'Aktuell',
  'payments.card.expires': 'Gültig bis',
  'payments.dialog.accessAcquired': 'Viel Vergnügen! Sie haben jetzt Zugang zu {{name}}',
  'payments.dialog.addFee': 'Möchten Sie {{price}} auf Ihre Rechnung setzen?',
  'payments.dialog.chooseOption': 'Wählen Sie ein Angebot',
  'payments.dialog.chooseSubscriptionPlan': 'Wählen Sie Ihren Tarif',
  'payments.dialog.day_one': '{{count}} Tag',
  'payments.dialog.day_other': '{{count}} Tage',
  'payments.dialog.error.noAuthorization': 'Keine Berechtigung',
  'payments.dialog.error.notAvailable':
    'Der Zahlungsdienst ist gerade nicht erreichbar. Bitte versuchen Sie es später erneut.',
  'payments.dialog.forPeriod': 'Laufzeit: ',
  'payments.dialog.inProgress': 'Ihre Zahlung wird bearbeitet. Bitte prüfen Sie den Status später.',
  'payments.dialog.messageFlowDescription':
    'Auf diesem Gerät sind keine Käufe möglich. Bitte nutzen Sie unsere Website.',
  'payments.dialog.messageFlowTitle': 'Kaufen',
  'payments.dialog.ppvDisclaimer':
    'Der Zugang gilt nur zur Sendezeit. Aufnahme und zeitversetztes Fernsehen sind nicht möglich.',
  'payments.dialog.ppvTitle': 'Einzelticket',
  'payments.dialog.purchased': 'Viel Vergnügen! Sie haben {{name}} gekauft',
  'payments.dialog.rentalExpiresDays_one': 'Leihfrist: {{count}} Tag',
  'payments.dialog.rentalExpiresDays_other': 'Leihfrist: {{count}} Tage',
  'payments.dialog.rentalExpiresHours_one': 'Leihfrist: {{count}} Stunde',
  'payments.dialog.rentalExpiresHours_other': 'Leihfrist: {{count}} Stunden',
  'payments.dialog.rentalExpiresMinutes_one': 'Leihfrist: {{count}} Minute',
  'payments.dialog.rentalExpiresMinutes_other': 'Leihfrist: {{count}} Minuten',
  'payments.dialog.seeLess': 'weniger',
  'payments.dialog.seeMore': 'mehr',
  'payments.dialog.subscriptionExpiresDays_one': '{{count}} Tag',
  'payments.dialog.subscriptionExpiresDays_other': '{{count}} Tage',
  'payments.dialog.subscriptionExpiresMonths_one': '{{count}} Monat',
  'payments.dialog.subscriptionExpiresMonths_other': '{{count}} Monate',
  'payments.dialog.subscriptionExpiresWeeks_one': '{{count}} Woche',
  'payments.dialog.subscriptionExpiresWeeks_other': '{{count}} Wochen',
  'payments.dialog.subscriptionExpiresYears_one': '{{count}} Jahr',
  'payments.dialog.subscriptionExpiresYears_other': '{{count}} Jahre',
  'payments.dialog.value': 'Betrag',
  'payments.error.adyen.cvcDeclined': 'Die Prüfnummer der Karte ist ungültig.',
  'payments.error.adyen.generic.message':
    'Die Zahlung ist fehlgeschlagen. Bitte prüfen Sie Ihre Angaben und die Deckung Ihres Kontos.',
  'payments.error.adyen.generic.title': 'Problem bei der Zahlung',
  'payments.error.adyen.invalidBillingAddress':
    'Die Zahlung ist fehlgeschlagen. Bitte prüfen Sie Ihre Rechnungsadresse.',
  'payments.error.adyen.invalidSocialSecurityNumber':
    'Die Zahlung ist fehlgeschlagen. Bitte prüfen Sie Ihre CPF/CNPJ-Nummer.',
  'payments.error.adyen.threeDNotAuthenticated': 'Die Bestätigung mit 3D Secure wurde nicht abgeschlossen.',
  'payments.error.alreadyAcquiredMovie': 'Sie haben diesen Film bereits erworben',
  'payments.error.alreadyAcquiredPPV': 'Sie haben dieses Angebot bereits erworben',
  'payments.error.creditCardProblem':
    'Mit Ihrer Karte gab es ein Problem. Bitte wenden Sie sich an Ihre Bank.',
  'payments.error.expenditureLimit.message':
    'Der Kauf ist nicht möglich, weil Ihr Ausgabenlimit erreicht ist',
  'payments.error.expenditureLimit.title': 'Kauf nicht möglich',
  'payments.error.expiryMonth':
    'Der Ablaufmonat stimmt nicht. Bitte prüfen Sie das Datum oder nutzen Sie eine andere Karte.',
  'payments.error.expiryYear':
    'Das Ablaufjahr stimmt nicht. Bitte prüfen Sie das Datum oder nutzen Sie eine andere Karte.',
  'payments.error.generic': 'Fehler',
  'payments.error.genericMessage': 'Ein Fehler ist aufgetreten. Bitte versuchen Sie es später erneut.',
  'payments.error.insufficientFunds':
    'Ihre Karte ist nicht ausreichend gedeckt. Bitte wählen Sie eine andere Zahlungsart.',
  'payments.error.invalidCvc':
    'Die Prüfnummer stimmt nicht. Bitte prüfen Sie sie oder nutzen Sie eine andere Karte.',
  'payments.error.invalidNumber':
    'Die Kartennummer stimmt nicht. Bitte prüfen Sie sie oder nutzen Sie eine andere Karte.',
  'payments.error.network.message': 'Für einen Kauf brauchen Sie eine Internetverbindung.',
  'payments.error.network.title': 'Keine Verbindung',
  'payments.error.other':
    'Der Zahlungsdienst hat die Zahlung abgelehnt (Art: {{type}}, Code: {{code}}, Meldung: {{message}}).',
  'payments.error.paymentMethodAssociatedWithSubscription':
    'Mit der Karte ****{{lastFourDigits}} wird ein Abo bezahlt. Bitte ändern Sie zuerst dessen Zahlungsart.',
  'payments.error.paymentMethodNotAvailable': 'Auf diesem Gerät sind keine Käufe möglich.',
  'payments.error.transaction.locationForbidden': 'An Ihrem Standort ist dieser Kauf nicht möglich.',
  'payments.error.transaction.vpnForbidden': 'Über einen Proxy oder ein VPN ist dieser Kauf nicht möglich.',
  'payments.error.transactionError':
    'Bei der Zahlung ist ein Fehler aufgetreten. Der Kauf wurde nicht abgeschlossen.',
  'payments.error.tryAgain': 'Die Karte konnte nicht verarbeitet werden. Bitte versuchen Sie es erneut.',
  'payments.error.type.api_connection_error':
    'Die Zahlung konnte wegen einer Netzstörung nicht bestätigt werden. Bitte versuchen Sie es später erneut.',
  'payments.error.type.api_error':
    'Der Zahlungsdienst ist gerade nicht erreichbar. Bitte versuchen Sie es später erneut.',
  'payments.error.unexpected.message':
    'Ein unerwarteter Fehler ist aufgetreten. Bitte wenden Sie sich an den Kundendienst.',
  'payments.error.unexpected.title': 'Unerwarteter Fehler',
  'payments.method.add': 'Zahlungsart hinzufügen',
  'payments.method.addCardPopupTitle': 'Kredit- oder Debitkarte hinzufügen',
  'payments.method.authorizationProcedureFinished':
    'Der Vorgang ist abgeschlossen. Die Bearbeitung Ihrer Zahlung kann etwas dauern.',
  'payments.method.billing': 'Rechnung',
  'payments.method.change': 'Zahlungsart ändern',
  'payments.method.changedSuccessfully': 'Die Zahlungsart für Ihr Abo wurde geändert.',
  'payments.method.changing': 'Die Zahlungsart wird geändert.',
  'payments.method.closeCreditCardFormConfirmationPopup.message':
    'Möchten Sie das Formular wirklich schließen?\nBitte warten Sie, falls Ihre Kartendaten schon verarbeitet werden.',
  'payments.method.closeCreditCardFormConfirmationPopup.title': 'Kartenformular schließen?',
  'payments.method.confirmAddCard': 'Karte hinzufügen',
  'payments.method.confirmChange': 'Möchten Sie die Zahlungsart wirklich ändern?',
  'payments.method.confirmRemoveSelected': 'Möchten Sie die gewählten Karten wirklich entfernen?',
  'payments.method.continueAuthorizationProcedure': 'Bitte fahren Sie auf der Seite Ihrer Bank fort.',
  'payments.method.isBeingProcessed':
    'Die Änderung der Zahlungsart wird bearbeitet. Bitte laden Sie die Seite später neu.',
  'payments.method.loadingPaymentMethods': 'Zahlungsarten werden geladen.',
  'payments.method.managePossibleOnlyOnWeb': 'Ihre Zahlungsarten verwalten Sie auf unserer Website.',
  'payments.method.noneRegistered': 'Es ist keine Zahlungsart hinterlegt',
  'payments.method.purchasingNotAllowed': 'Auf diesem Gerät sind keine Käufe möglich',
  'payments.method.remove': 'Zahlungsart entfernen',
  'payments.method.removeSelected': 'Auswahl entfernen',
  'payments.method.retry': 'Erneut bezahlen',
  'payments.method.unexpectedError':
    'Ein unerwarteter Fehler ist aufgetreten. Bitte versuchen Sie es später erneut.',
  'payments.order.assetsList.header': 'Artikel',
  'payments.order.assetsList.more': 'mehr anzeigen',
  'payments.order.assetsList.number': 'Nr.',
  'payments.order.creditCard.number': 'Kartennummer',
  'payments.order.promoCode': 'Aktionscode',
  'payments.orderDetails.cancel': 'Stornieren',
  'payments.orderDetails.cancelConfirmation': 'Möchten Sie die Bestellung wirklich stornieren?',
  'payments.orderDetails.cancelDescription': 'Mit „Stornieren“ nehmen Sie die Bestellung zurück',
  'payments.orderDetails.cancelErrorGenericMessage':
    'Die Bestellung kann gerade nicht storniert werden. Bitte wenden Sie sich an den Kundendienst.',
  'payments.orderDetails.cancelErrorOrderStatusMessage':
    'Der Status der Bestellung hat sich geändert. Sie kann nicht mehr storniert werden.',
  'payments.orderDetails.cancelErrorTitle': 'Stornieren nicht möglich',
  'payments.orderDetails.cancelOrderDescription': 'Mit „Stornieren“ nehmen Sie die Bestellung zurück',
  'payments.orderDetails.cancelSuccess': 'Ihre Bestellung wurde storniert.',
  'payments.orderDetails.date': 'Datum: ',
  'payments.orderDetails.detailsFor': 'Details zu: ',
  'payments.orderDetails.discount': 'Rabatt:',
  'payments.orderDetails.orderNumber': 'Bestellnummer:',
  'payments.orderDetails.oxxoReceipt': 'OXXO-Beleg',
  'payments.orderDetails.pay': 'Bezahlen',
  'payments.orderDetails.payDescription': 'Noch nicht bezahlt',
  'payments.orderDetails.price': 'Preis: {{price}}',
  'payments.orderDetails.priceAndBillingPeriod': 'Preis und Abrechnungszeitraum:',
  'payments.orderDetails.status': 'Status: ',
  'payments.oxxo.purchaseTerms':
    'Die Zahlung wird nach 24 Stunden gutgeschrieben und kann nicht erstattet werden (siehe unsere AGB).',
  'payments.paymentIsBeingProcessed': 'Ihre Zahlung wird bearbeitet',
  'payments.paymentProcessed': 'Ihre Zahlung wird bearbeitet. Bitte laden Sie die Seite später neu.',
  'payments.showPricesIn': 'Preise in',
  'payments.vouchers.activateCode': 'Code einlösen',
  'payments.vouchers.add': 'Hinzufügen',
  'payments.vouchers.apply': 'Einlösen',
  'payments.vouchers.cancelPreviousDiscount':
    'Achtung: Ein neuer Gutschein ersetzt alle bisherigen Rabatte auf dieses Abo.',
  'payments.vouchers.discountDescription.nonRecurringSubscription':
    'Mit diesem Gutschein kostet Ihr Abo {{planName}} {{discountedPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.limitedBillingPeriods_one':
    'Mit diesem Gutschein zahlen Sie für {{planName}} zunächst {{discountedPrice}}, danach {{originalPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.limitedBillingPeriods_other':
    'Mit diesem Gutschein zahlen Sie für {{planName}} {{billings}}-mal {{discountedPrice}}, danach {{originalPrice}}.',
  'payments.vouchers.discountDescription.recurringSubscription.unlimitedBillingPeriods':
    'Mit diesem Gutschein kostet Ihr Abo {{planName}} dauerhaft {{discountedPrice}} statt {{originalPrice}}.',
  'payments.vouchers.enterCode': 'Geben Sie Ihren Gutscheincode ein',
  'payments.vouchers.enterVoucherCode': 'Gutscheincode eingeben',
  'payments.vouchers.errors.invalidPromoCode': 'Der Gutscheincode ist ungültig.',
  'payments.vouchers.errors.unexpectedError':
    'Ein unerwarteter Fehler ist aufgetreten. Bitte versuchen Sie es später erneut.',
  'payments.vouchers.errors.voucherAlreadyRedeemed': 'Dieser Gutschein wurde bereits eingelöst.',
  'payments.vouchers.errors.voucherAssignedToDifferentAccount': 'Dieser Gutschein gilt nicht für Ihr Konto.',
  'payments.vouchers.errors.voucherBanned': 'Dieser Gutschein wurde gesperrt.',
  'payments.vouchers.errors.voucherNotActive': 'Dieser Gutschein ist zurzeit nicht aktiv.',
  'payments.vouchers.errors.voucherNotApplicableForProduct':
    'Der Gutschein gilt nicht für das gewählte Angebot.',
  'payments.vouchers.errors.voucherNotAvailable': 'Dieser Gutschein ist zurzeit nicht verfügbar.',
  'payments.vouchers.errors.voucherWrongCurrency':
    'Der Gutschein gilt nicht für diese Währung. Bitte wählen Sie eine andere.',
  'payments.vouchers.errors.voucherWrongPaymentMethod':
    'Der Gutschein gilt nicht für diese Zahlungsart. Bitte wählen Sie eine andere.',
  'payments.vouchers.extraFreeDaysMessage':
    'Mit diesem Gutschein erhalten Sie {{freeTrialDays}} Tage gratis dazu.',
  'payments.vouchers.giftCodeActivated': 'Geschenkcode aktiviert',
  'payments.vouchers.giftDescription.acquireSubscription':
    'Mit diesem Gutschein erhalten Sie das Abo {{planName}} bis zum {{endDate}}.',
  'payments.vouchers.giftDescription.extendSubscription':
    'Mit diesem Gutschein läuft Ihr Abo {{planName}} bis zum {{endDate}}.',
  'payments.vouchers.lostAmountMessage': 'Achtung: {{lostAmount}} Ihres Gutscheins verfallen.',
  'payments.vouchers.manageVoucherCode': 'Gutschein verwalten',
  'payments.vouchers.noAssignedProducts':
    'Zu diesem Abo gibt es keine Tarife. Bitte wenden Sie sich an den Kundendienst.',
  'payments.vouchers.promoCodeActivated': 'Aktionscode aktiviert',
  'payments.vouchers.redeemCode': 'Code einlösen',
  'purchase.title': 'Kauf-PIN',
  'registration.cancelSubscription.cancelSubscriptionAlreadyActiveNotPossible':
    'Ihr Abo kann nicht mehr storniert werden: Die Zahlung ist bereits eingegangen.',
  'registration.payment.add': 'Zahlungsart hinzufügen',
  'registration.payment.addPopup.saveCard': 'Karte speichern',
  'registration.payment.addPopup.title': 'Ihre Bestellung',
  'registration.payment.purchase': 'Kaufen',
  'registration.payment.removeMessage': 'Möchten Sie diese Zahlungsart wirklich entfernen?',
  'registration.payment.title': 'Wählen Sie eine Zahlungsart',
  'registration.registrationResult.startBrowsing': 'Los geht’s',
  'registration.selectResult.freePlan.success.message': 'Ihr Abo ist aktiv',
  'registration.selectResult.freePlan.success.title': 'Konto erstellt und Abo aktiviert',
  'registration.selectResult.paymentPossibleOnAnotherDevice.message':
    'Ihr Konto wurde erstellt. Bitte schließen Sie Ihr Abo auf einem anderen Gerät ab. Sobald es aktiv ist, können Sie hier fortfahren.',
  'registration.selectResult.paymentPossibleOnAnotherDevice.title':
    'Abschluss auf diesem Gerät nicht möglich',
  'registration.selectResult.paymentResult.inProgress':
    'Vielen Dank.\nIhr Abo wird aktiviert, sobald die Zahlung verbucht ist.',
  'registration.selectResult.paymentResult.success': 'Ihre Zahlung ist eingegangen.\nIhr Abo ist aktiv.',
  'registration.selectResult.purchaseNotAllowed.message':
    'Ihr Konto wurde erstellt. Bitte schließen Sie den Kauf auf unserer Website ab.',
  'registration.selectResult.purchaseNotAllowed.title': 'Auf diesem Gerät sind keine Käufe möglich',
  'registration.selectResult.registrationIncomplete.message':
    'Ihre Registrierung konnte nicht abgeschlossen werden. Bitte versuchen Sie es erneut.',
  'registration.selectResult.registrationIncomplete.title': 'Registrierung unvollständig',
  'registration.selectResult.title': 'Konto erstellt und Zahlung abgeschlossen',
  'registration.subscriptionSummary.bankSlipAccessInfo':
    'Ihr Zugang wird freigeschaltet, sobald die Zahlung bestätigt ist (meist nach 3 bis 4 Tagen).',
  'registration.subscriptionSummary.bankSlipTitle':
    'Bezahlen Sie den Zahlschein, um {{subscriptionName}} freizuschalten',
  'registration.subscriptionSummary.oxxo.action.browseCatalog': 'Im Katalog stöbern',
  'registration.subscriptionSummary.oxxo.action.cancelOrder': 'Stornieren',
  'registration.subscriptionSummary.oxxo.action.saveReceipt': 'Beleg speichern',
  'registration.subscriptionSummary.oxxo.subtitle':
    'Wir haben diesen Beleg an {{email}} geschickt; Sie finden ihn auch unter „Bestellungen“. Bezahlen Sie damit bis {{expiry}} in einer OXXO-Filiale. Danach verfällt er.',
  'registration.subscriptionSummary.oxxo.title': 'Ihre Zahlung steht noch aus',
  'registration.subscriptionSummary.printBankSlip': 'Zahlschein drucken',
  'registration.subscriptionSummary.subtitle': 'Ihr Abo im Überblick',
  'settings.orders.filterTitle': 'Filter',
  'settings.orders.table.date': 'Datum',
  'settings.orders.table.number': 'Nr.',
  'settings.orders.table.orderItems': 'Artikel',
  'settings.orders.table.orderNumber': 'Nummer',
  'settings.orders.table.price': 'Preis',
  'settings.orders.table.productName': 'Produkt',
  'settings.orders.table.status': 'Status',
  'settings.orders.table.videoName': 'Titel',
  'settings.orders.title': 'Bestellungen',
  'settings.resetFilters': 'Zurücksetzen',
  'settings.subscriptions': 'Abos',
  'subscription.activationSoon': 'Bald aktiv',
  'subscription.active': 'Aktiv',
  'subscription.billingPeriod': '{{start}} bis {{end}}',
  'subscription.callToChangeMessage':
    'Zum Ändern oder Kündigen Ihrer Abos rufen Sie bitte den Kundendienst an',
  'subscription.cancelSubscription.cancelOptionAtEnd': 'Zum Ende des Abrechnungszeitraums ({{endTime}})',
  'subscription.cancelSubscription.cancelOptionToday': 'Heute ({{amountToRefund}} werden erstattet)',
  'subscription.cancelSubscription.cancelSubscription': 'Abo kündigen',
  'subscription.cancelSubscription.cancelSubscriptionNotPossible':
    'Ihr Abo kann gerade nicht gekündigt werden. Bitte versuchen Sie es später oder rufen Sie den Kundendienst an.',
  'subscription.cancelSubscription.cancelSubscriptionSuccess': 'Ihre Kündigung ist vorgemerkt.',
  'subscription.cancelSubscription.cancelSubscriptionToday': 'Ihr Abo ist beendet.',
  'subscription.cancelSubscription.confirmCancelPendingSubscriptionBankSlip':
    'Möchten Sie Ihr offenes Abo stornieren? Bereits bezahlte Zahlscheine können wir nicht automatisch erstatten.',
  'subscription.cancelSubscription.confirmCancelPendingSubscriptionOxxo':
    'Möchten Sie Ihr offenes Abo stornieren? Bereits geleistete OXXO-Zahlungen können wir nicht automatisch erstatten.',
  'subscription.cancelSubscription.confirmCancelSubscription':
    'Bitte bestätigen Sie die Kündigung Ihres Abos',
  'subscription.cancelSubscription.voucherInfo':
    'Mit der Kündigung verfallen alle Vorteile Ihres Gutscheins.',
  'subscription.cancelled': 'Gekündigt',
  'subscription.changePlan.downgradeConfirmation': 'Möchten Sie in den Tarif {{newPlanName}} wechseln?',
  'subscription.changePlan.enterPin': 'Geben Sie zum Tarifwechsel Ihre PIN ein',
  'subscription.changePlan.immediateUpgrade': 'Der Tarif {{newPlanName}} gilt ab sofort.',
  'subscription.changePlan.immediateUpgradeNextBillingPeriodExtended':
    'Der Tarif {{newPlanName}} gilt ab sofort. Bis zum {{targetBillingPeriodEnd}} zahlen Sie nichts.',
  'subscription.changePlan.immediateUpgradePriceDecreased':
    'Der Tarif {{newPlanName}} gilt ab sofort. Ihre nächste Rechnung verringert sich um {{prorationPrice}}.',
  'subscription.changePlan.immediateUpgradePriceIncreased':
    'Der Tarif {{newPlanName}} gilt ab sofort. Für den laufenden Zeitraum berechnen wir zusätzlich {{prorationPrice}}.',
  'subscription.changePlan.nextBillingInfo':
    'Ihr bisheriger Tarif endet bald. Der neue gilt ab dem nächsten Abrechnungszeitraum.',
  'subscription.changePlan.planChanged': 'Ihr Tarif wurde geändert.',
  'subscription.changePlan.subscriptionResult.bankSlipMessage':
    'Ihr Zugang wird freigeschaltet, sobald die Zahlung bestätigt ist (meist nach 3 bis 4 Tagen).',
  'subscription.changePlan.subscriptionResult.bankSlipTitle':
    'Bezahlen Sie den Zahlschein, um alle Inhalte freizuschalten',
  'subscription.changePlan.subscriptionResult.downgrade':
    'Ihr neuer Tarif gilt ab dem nächsten Abrechnungszeitraum.',
  'subscription.changePlan.subscriptionResult.regularPriceNote':
    'Nach dem ersten Abrechnungszeitraum gilt der reguläre Preis von {{newPlanPrice}}.',
  'subscription.changePlan.subscriptionResult.upgrade': 'Viel Vergnügen!',
  'subscription.changePlan.title': 'Tarif wechseln',
  'subscription.changePlan.upgradeConfirmation': 'Möchten Sie in den Tarif {{newPlanName}} wechseln?',
  'subscription.changePlan.upgradeDescription.fromNextPeriod':
    'Ihr bisheriger Tarif gilt bis zum Ende des Abrechnungszeitraums.\nAb dem {{currentPlanEndTime}} zahlen Sie {{newPlanPrice}}.',
  'subscription.changePlan.upgradeDescription.immediate': 'Die Änderung gilt ab sofort.',
  'subscription.changePlan.upgradeDescription.immediateNextBillingPeriodExtended':
    'Die Änderung gilt ab sofort.\nAb dem {{targetBillingPeriodEnd}} zahlen Sie {{newPlanPrice}}, bis dahin nichts.',
  'subscription.changePlan.upgradeDescription.immediatePriceIncreased':
    'Die Änderung gilt ab sofort. Wir berechnen jetzt {{prorationPrice}}.\nNach dem ersten Abrechnungszeitraum zahlen Sie {{newPlanPrice}}.',
  'subscription.changePlan.upgradeFromNextPeriod':
    'Der Tarif {{newPlanName}} gilt ab dem nächsten Abrechnungszeitraum. Bis dahin behalten Sie {{currentPlanName}}.',
  'subscription.checkSubscriptionScreen.browseCatalog': 'Im Katalog stöbern',
  'subscription.checkSubscriptionScreen.cancelledMessageDevice':
    'Zum Ansehen brauchen Sie ein Abo.\nBitte wählen Sie auf unserer Website einen Tarif.\nSchon erledigt? Dann geht es mit „Weiter“ los.',
  'subscription.checkSubscriptionScreen.cancelledMessageWeb':
    'Zum Ansehen brauchen Sie ein Abo.\nMit „Weiter“ wählen Sie Ihren Tarif.',
  'subscription.checkSubscriptionScreen.cancelledTitle': 'Sie haben kein aktives Abo',
  'subscription.checkSubscriptionScreen.freePlan.success.title': 'Ihr Tarif ist gewählt',
  'subscription.checkSubscriptionScreen.inactive':
    'Ihr Abo ist noch nicht aktiv. Bitte versuchen Sie es in einigen Minuten erneut.',
  'subscription.checkSubscriptionScreen.menuLabel': 'Abo',
  'subscription.checkSubscriptionScreen.pausedTitle': 'Ihr Abo pausiert',
  'subscription.checkSubscriptionScreen.paymentComplete': 'Zahlung abgeschlossen',
  'subscription.checkSubscriptionScreen.paymentProblem': 'Problem bei der Zahlung',
  'subscription.checkSubscriptionScreen.suspendedMessageDevice':
    'Ihr Abo wurde wegen einer fehlenden Zahlung gesperrt.\nBitte prüfen Sie auf unserer Website Ihre Zahlungsart.\nSchon erledigt? Dann geht es mit „Weiter“ los.',
  'subscription.checkSubscriptionScreen.suspendedMessageWeb':
    'Ihr Abo wurde wegen einer fehlenden Zahlung gesperrt.\nMit „Weiter“ prüfen Sie Ihre Zahlungsart.',
  'subscription.checkSubscriptionScreen.suspendedTitle': 'Ihr Abo ist gesperrt',
  'subscription.delayed': 'Verzögert',
  'subscription.error.connection':
    'Der Zahlungsdienst ist nicht erreichbar. Bitte versuchen Sie es später erneut.',
  'subscription.error.cost': 'Die Preisberechnung ist nicht mehr gültig. Bitte versuchen Sie es erneut.',
  'subscription.error.internal':
    'Bei Ihrer Bestellung ist ein Fehler aufgetreten. Bitte versuchen Sie es später erneut. Fehlercode: {{errorCode}}',
  'subscription.error.unexpected':
    'Bei Ihrer Bestellung ist ein Fehler aufgetreten. Bitte versuchen Sie es später erneut.',
  'subscription.error.unsupportedStatus': 'Im Status „{{status}}“ ist kein Tarifwechsel möglich',
  'subscription.gracePeriod': 'Nachfrist',
  'subscription.incomplete': 'Unvollständig',
  'subscription.manage.actionsAllowed.title': 'Tarif verwalten',
  'subscription.manage.actionsNotAllowed.title': 'Ihr Tarif',
  'subscription.managePaymentMethods': 'Zahlungsarten verwalten',
  'subscription.nextBillingInfo':
    'Ihr Tarif {{current}} endet bald. Ab dem nächsten Abrechnungszeitraum gilt {{next}}.',
  'subscription.oxxoReceipt.instructions':
    'Wir haben diesen Beleg an {{userEmail}} geschickt; Sie finden ihn auch unter „Bestellungen“. Bezahlen Sie damit bis {{expirationDate}} in einer OXXO-Filiale. Danach verfällt er.',
  'subscription.oxxoReceipt.price': 'Preis:',
  'subscription.oxxoReceiptPopup.saveReceipt': 'Beleg speichern',
  'subscription.oxxoReceiptPopup.title': 'Ihre Zahlung steht noch aus',
  'subscription.paused': 'Pausiert',
  'subscription.payForBilling.error.PaymentAlreadyFinished': 'Bereits bezahlt',
  'subscription.payForBilling.success': 'Ihre Zahlung ist eingegangen',
  'subscription.payForBilling.title':
    'Bezahlen Sie per {{paymentMethodTypeDescription}}, um alle Inhalte von Kavrin TV zu sehen',
  'subscription.pending': 'Offen',
  'subscription.pinPopup.wrongPin': 'Falsche PIN. Bitte versuchen Sie es erneut.',
  'subscription.planOptionLabel.nonRecurring': 'Ohne Verlängerung',
  'subscription.purchase.adyen.choosePaymentMethod': 'Wählen Sie eine Zahlungsart',
  'subscription.purchase.adyen.loseAccessWarning':
    'Der nächste Abrechnungszeitraum beginnt in weniger als {{days}} Tagen. Geht die Zahlung zu spät ein, wird Ihr Zugang unterbrochen.',
  'subscription.purchase.adyen.phoneNumberRequired':
    'Aus Sicherheitsgründen brauchen wir Ihre Telefonnummer.',
  'subscription.purchase.callCustomerService': 'Abos bestellen Sie telefonisch beim Kundendienst',
  'subscription.purchase.paymentComplete': 'Ihre Zahlung ist abgeschlossen',
  'subscription.purchase.popup.paymentMethodLabels.stripe': 'Mit Karte zahlen',
  'subscription.purchase.subscriptionActive': 'Ihr Abo ist aktiv',
  'subscription.purchase.subscriptionNotActive': 'Ihr Abo wird aktiviert, sobald die Zahlung verbucht ist',
  'subscription.purchaseButton': 'Kaufen',
  'subscription.purchaseConfirmationPopupMessage': 'Möchten Sie {{value}} auf Ihre Rechnung setzen?',
  'subscription.restore.changePlanFailsMessage':
    'Ihr Abo läuft weiter, doch der Tarif konnte nicht geändert werden. Bitte versuchen Sie es unter „Verwalten“ erneut.',
  'subscription.restore.changePlanFailsTitle': 'Ein Problem ist aufgetreten',
  'subscription.restore.enterPin': 'Geben Sie Ihre PIN ein, um Ihr Abo fortzusetzen',
  'subscription.restore.immediateUpgrade':
    'Sie setzen {{subscriptionName}} im Tarif {{newPlanName}} fort. Er gilt ab sofort.',
  'subscription.restore.immediateUpgradeNextBillingPeriodExtended':
    'Sie setzen {{subscriptionName}} im Tarif {{newPlanName}} fort. Er gilt ab sofort. Bis zum {{targetBillingPeriodEnd}} zahlen Sie nichts.',
  'subscription.restore.immediateUpgradePriceDecreased':
    'Sie setzen {{subscriptionName}} im Tarif {{newPlanName}} fort. Er gilt ab sofort. Ihre nächste Rechnung verringert sich um {{prorationPrice}}.',
  'subscription.restore.immediateUpgradePriceIncreased':
    'Sie setzen {{subscriptionName}} im Tarif {{newPlanName}} fort. Er gilt ab sofort. Für den laufenden Zeitraum berechnen wir zusätzlich {{prorationPrice}}.',
  'subscription.restore.pinPopupMessageWithoutChangePlan': 'Sie setzen {{name}} im Tarif {{current}} fort',
  'subscription.restore.restoreFailsPopupMessage':
    'Ihr Abo konnte nicht fortgesetzt werden. Bitte versuchen Sie es später erneut.',
  'subscription.restore.restoreFailsPopupTitle': 'Das tut uns leid',
  'subscription.restore.restoreSuccessfulPopupMessage': 'Ihr Abo läuft weiter.',
  'subscription.restore.restoreSuccessfulPopupTitle': 'Schön, dass Sie bleiben!',
  'subscription.result.backToPayment': 'Zurück zur Zahlung',
  'subscription.result.congratulations': 'Herzlichen Glückwunsch!',
  'subscription.result.negativeTitle': 'Problem bei der Zahlung',
  'subscription.result.paymentTypes.boletoBancario': 'Zahlschein',
  'subscription.result.paymentTypes.creditCard': 'Kreditkarte',
  'subscription.result.paymentTypes.none': 'keine',
  'subscription.result.paymentTypes.voucher': 'Geschenkcode',
  'subscription.result.positiveSubtitle': 'Ihr Zugang zu {{subscriptionName}} ist freigeschaltet!',
  'subscription.result.positiveTitle': 'Willkommen!',
  'subscription.result.summaryTitle': 'Ihr Abo im Überblick',
  'subscription.retryPayment.processingPayment': 'Die Zahlung wird bearbeitet',
  'subscription.returnPolicyDescription':
    'Bei vorzeitiger Kündigung berechnen wir {{price}} / {{period}} der Nutzung. Näheres in den AGB.',
  'subscription.subscriptionPeriod': 'pro Monat',
  'subscription.suspended': 'Gesperrt',
  'subscription.tile.activityPeriod': 'Laufzeit:',
  'subscription.tile.billingPeriod': 'Zeitraum:',
  'subscription.tile.cancelOrder': 'Stornieren',
  'subscription.tile.cancelSubscription': 'Abo kündigen',
  'subscription.tile.changePlan': 'Tarif wechseln',
  'subscription.tile.expirationDate': 'Gültig bis:',
  'subscription.tile.finishPayment': 'Zahlung abschließen',
  'subscription.tile.free': 'Gratis',
  'subscription.tile.gift': 'Geschenk',
  'subscription.tile.makePayment': 'Bezahlen',
  'subscription.tile.manage': 'Verwalten',
  'subscription.tile.oxxoReceipt': 'OXXO-Beleg',
  'subscription.tile.payment': 'Zahlung:',
  'subscription.tile.price': 'Preis:',
  'subscription.tile.processing': 'In Bearbeitung …',
  'subscription.tile.purchase': 'Kaufen',
  'subscription.tile.restore': 'Fortsetzen',
  'subscription.tile.scheduledToCancelOn': 'Endet am:',
  'subscription.tile.viewDetails': 'Ansehen',
  'subscription.tile.viewPlans': 'Tarife ansehen',
  'subscription.unlimitedBillingPeriod': 'unbegrenzt',
  'subscription.unsubscribeButton': 'Abo kündigen',
  'subscription.upsellScreenHeader': 'Abos',
  'subscription.viewDetails': 'Details',
  'subscription.viewPlan.title': 'Tarife',
  'subscription.voucher.discountedUntil': 'bis {{until}}',
  'subscription.voucher.lostAmountWarning': 'Achtung: {{lostAmount}} verfallen',
  'upsell.callToPurchase': 'Dieses Paket bestellen Sie telefonisch beim Kundendienst',
  'upsell.callToUnsubscribe': 'Dieses Abo kündigen Sie telefonisch beim Kundendienst',
  'upsell.confirmationText': 'Möchten Sie Ihr Abo wirklich kündigen?',
  'upsell.pendingUnsubscription': 'Kündigung in Bearbeitung',
  'upsell.purchaseSuccess': 'Vielen Dank für Ihren Kauf',
  'upsell.refreshChannelListFailed':
    'Ihre neuen Sender erscheinen automatisch, diesmal dauert es etwas länger. Sehen Sie sich so lange um oder aktualisieren Sie die Liste.',
  'upsell.unsubscribeAlreadyRequestedError':
    'Sie haben dieses Abo bereits auf einem anderen Gerät gekündigt. Die Bearbeitung kann einige Tage dauern.',
  'upsell.unsubscribeSuccess': 'Ihre Kündigung ist eingegangen',
  'voucherRedemption.buttons.activate': 'Einlösen',
  'voucherRedemption.subtitles.activated': 'Ihr Gutschein wurde eingelöst für:',
  'voucherRedemption.subtitles.error': 'Der Gutscheincode ist ungültig',
  'voucherRedemption.subtitles.redeem': 'Geben Sie Ihren Gutscheincode ein',
  'voucherRedemption.titles.activated': 'Gutschein eingelöst',
  'voucherRedemption.titles.redeem': 'Code einlösen',
};
