/*
 * Shows how a subscription flow ended: a popup with a picture, title, message and, if given, a
 * summary tile and a footnote. The texts and flags come ready from the caller, and nothing is
 * loaded or decided about the purchase here. A bank slip in the summary changes two things, as it
 * turns the picture to pending and puts the slip's buttons in place of the popup's actions.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {popupPositiveActions, type PopupProps} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {subscriptionPopupWidth} from '../../shared/commonPopup';
import {ResultPicture} from '../../shared/ResultPicture';
import {SubscriptionPopup} from '../../shared/SubscriptionPopup';
import {BankSlipActionButtons} from './BankSlipActionButtons';
import {SubscriptionSummaryTile, type SubscriptionSummary} from './SubscriptionSummaryTile';

const {margins, popup} = dimensions;

/**
 * On big screens the slip's buttons continue the popup's lower part, so they bring its background
 * and rounded bottom corners themselves.
 */
const stylesUpdater = new StylesUpdater(colors =>
  createStyles({
    content: {alignItems: 'center', gap: margins.small, marginBottom: isMobile ? margins.large : 0},
    text: {color: colors.registration.accountActivation.title, textAlign: 'center'},
    summaryTitle: {marginTop: margins.small},
    bankSlipButtons: isBigScreen
      ? {
          paddingTop: margins.small,
          paddingBottom: margins.xLarge,
          backgroundColor: colors.popup.backgroundBottom,
          borderBottomLeftRadius: popup.radius,
          borderBottomRightRadius: popup.radius,
        }
      : {},
  }),
);

interface SubscriptionResultProps {
  title: string;
  message: string;
  /**
   * With neither this nor pending set, and no bank slip, the picture gets no sign of trouble or
   * waiting.
   */
  error?: boolean | undefined;
  pending?: boolean | undefined;
  /** Neither a success nor a failure: nothing was tried. */
  isNotice?: boolean | undefined;
  /**
   * Leaving it out removes the tile together with its heading.
   */
  summary?: SubscriptionSummary | undefined;
  /**
   * An empty string counts as no footnote.
   */
  footnote?: string | undefined;
  /** These two are for the buttons of a bank slip, which replace the popup's. */
  onBack?: (() => void) | undefined;
  onClose?: (() => void) | undefined;
  /**
   * Can override the width, scrolling and menu focus set here; its actions yield to a bank slip.
   */
  popupProps?: Partial<PopupProps> | undefined;
}

/** The end of every subscription flow. */
export function SubscriptionResult({
  title,
  message,
  error,
  pending,
  isNotice,
  summary,
  footnote,
  onBack,
  onClose,
  popupProps,
}: SubscriptionResultProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const bankSlipInfo = summary?.bankSlipInfo;
  // A function that renders the buttons, or undefined without a slip, so that the fallback chain
  // for actions below can pass over it. Signing out is not offered here, closing is, and the back
  // button appears if onBack is given.
  const bankSlipButtons =
    bankSlipInfo &&
    (() => (
      <BankSlipActionButtons
        {...{bankSlipInfo, onBack, onClose}}
        backButtonLabel={t('common.back')}
        logoutAllowed={false}
        closeAllowed
        containerStyle={styles.bankSlipButtons}
      />
    ));
  // The spread sits between the defaults and the actions: the caller may change the former, while
  // the latter are settled afterwards, first the slip's buttons, then the caller's actions, then
  // the popup's positive ones.
  return (
    <SubscriptionPopup
      scrollable
      menuHasPreferredFocus
      width={subscriptionPopupWidth}
      {...popupProps}
      actions={bankSlipButtons ?? popupProps?.actions ?? popupPositiveActions}
    >
      <View style={styles.content} testID="subscription_result">
        {!isNotice && <ResultPicture error={error} pending={pending || bankSlipInfo !== undefined} />}
        <ZelvoText textType={TextType.AccountActivatedTitle} style={styles.text}>
          {title}
        </ZelvoText>
        <ZelvoText textType={TextType.AccountActivatedMessage} style={styles.text}>
          {message}
        </ZelvoText>
        {summary && (
          <>
            <ZelvoText textType={TextType.AccountActivatedTitle} style={[styles.text, styles.summaryTitle]}>
              {t('subscription.result.summaryTitle')}
            </ZelvoText>
            <SubscriptionSummaryTile {...summary} />
          </>
        )}
        {footnote ? (
          <ZelvoText textType={TextType.Callout} style={styles.text}>
            {footnote}
          </ZelvoText>
        ) : null}
      </View>
    </SubscriptionPopup>
  );
}
