/*
 * Shows the customer's cards with the current one first, and buttons to act on the selection or
 * add a card. The same three actions are built once and then placed by screen: in the popup's menu
 * on a big screen, as buttons below the list on mobile. The selection itself belongs to the host,
 * which passes it in with its setter.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {PopupAction, type PopupProps} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../../shared/PaymentText';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {formPopupStyle} from '../../addMethod/formPopupStyle';
import {getCardListWidth, SelectPaymentMethod, type CardChoice} from './SelectPaymentMethod';

const {margins, popup} = dimensions;
const {NEGATIVE, NEUTRAL, POSITIVE} = PopupAction;

const styles = createStyles({
  charge: {marginBottom: margins.medium},
  add: {alignSelf: 'center', minWidth: 480},
  buttons: {
    flexDirection: isPhone ? 'column' : 'row',
    flexWrap: isPhone ? 'nowrap' : 'wrap',
    justifyContent: 'center',
    gap: margins.medium,
    paddingTop: margins.large,
  },
});

/**
 * The popup props a host may set; layout, menu and modal closing are decided here.
 */
type PassedOn =
  | 'visible'
  | 'title'
  | 'positiveLabel'
  | 'neutralLabel'
  | 'negativeLabel'
  | 'onPositive'
  | 'onNeutral'
  | 'onNegative'
  | 'onClose'
  | 'highlightedAction';

interface Props extends CardChoice, Pick<PopupProps, PassedOn> {
  /**
   * Concerns the positive button alone; the others stay usable, so the customer can still leave or
   * remove a card.
   */
  positiveButtonDisabled?: boolean | undefined;
  /** What the card is about to pay, and its price. */
  charge?: string | undefined;
  onAddPaymentMethod: () => void;
}

/** Lets the customer choose one of his cards, or add one. */
export function ChangePaymentMethodPopup({
  cards,
  currentCardId,
  selectedCard,
  setSelectedCard,
  positiveButtonDisabled,
  charge,
  onAddPaymentMethod,
  ...props
}: Props) {
  const {t} = useTranslation();
  // The defaults are applied here and spread after the props below, so an undefined title or label
  // from the host does not replace them.
  const {title = t('payments.method.change'), negativeLabel = t('common.cancel')} = props;
  const add = {text: t('payments.method.add'), onPress: onAddPaymentMethod};
  // Without a neutral label this entry has no text and is filtered out below.
  const neutral = {action: NEUTRAL, text: props.neutralLabel, onPress: props.onNeutral, disabled: false};
  const positive = {
    action: POSITIVE,
    text: props.positiveLabel,
    onPress: props.onPositive,
    disabled: positiveButtonDisabled,
  };
  const negative = {action: NEGATIVE, text: negativeLabel, onPress: props.onNegative, disabled: false};
  // Sets the order for each layout and drops actions without a text. With no neutral label a big
  // screen gets positive, negative and mobile gets negative, positive.
  const choices = (isBigScreen ? [neutral, positive, negative] : [negative, positive, neutral]).filter(
    ({text}) => text,
  );
  // Empty off the big screen, so the popup has no menu of its own there and the actions do not
  // appear twice.
  const menu = isBigScreen ? choices : [];
  // Moves the current card to the front and keeps the order of the rest: ids 4, 7, 9 with 7 as the
  // current one become 7, 4, 9. If no card matches, the order is unchanged. Both filters make new
  // arrays, so the host's list is not altered.
  const sorted = [
    ...cards.filter(({id}) => id === currentCardId),
    ...cards.filter(({id}) => id !== currentCardId),
  ];

  // On a big screen the popup grows with the card list, plus padding on both sides, but is not
  // narrower than the usual subscription popup. Closing the modal counts as the negative action.
  // Only the positive button gets the stronger theme on mobile.
  return (
    <SubscriptionPopup
      {...props}
      {...{title, negativeLabel}}
      width={
        isBigScreen
          ? Math.max(dimensions.subscription.popup.width, getCardListWidth(cards.length) + 2 * popup.padding)
          : undefined
      }
      childrenContainerStyle={formPopupStyle.content}
      actions={menu.map(({action}) => action)}
      menuButtonDisabled={menu.map(({disabled}) => disabled)}
      onModalClose={props.onNegative}
    >
      {charge !== undefined && (
        <PaymentText centered textType={TextType.CalloutBold} style={styles.charge} testID="text_charge">
          {charge}
        </PaymentText>
      )}
      {isBigScreen && <ZelvoButton {...add} style={styles.add} />}
      <SelectPaymentMethod cards={sorted} {...{currentCardId, selectedCard, setSelectedCard}} />
      {isMobile && (
        <View style={styles.buttons}>
          <ZelvoButton {...add} theme={ZelvoButtonTheme.Secondary} />
          {choices.map(({action, ...button}) => (
            <ZelvoButton
              key={action}
              {...button}
              theme={action === POSITIVE ? ZelvoButtonTheme.Quinary : ZelvoButtonTheme.Secondary}
            />
          ))}
        </View>
      )}
    </SubscriptionPopup>
  );
}
