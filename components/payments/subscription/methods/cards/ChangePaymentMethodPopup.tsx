import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {PopupAction, type PopupProps} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {formPopupStyle} from '../../addMethod/formPopupStyle';
import {getCardListWidth, SelectPaymentMethod, type CardChoice} from './SelectPaymentMethod';

const {margins, popup} = dimensions;
const {NEGATIVE, NEUTRAL, POSITIVE} = PopupAction;

const styles = createStyles({
  add: {alignSelf: 'center', minWidth: 480},
  buttons: {
    flexDirection: isPhone ? 'column' : 'row',
    flexWrap: isPhone ? 'nowrap' : 'wrap',
    justifyContent: 'center',
    gap: margins.medium,
    marginTop: margins.large,
  },
});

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
  positiveButtonDisabled?: boolean | undefined;
  onAddPaymentMethod: () => void;
}

/** Lets the customer choose one of his cards, or add one. */
export function ChangePaymentMethodPopup({
  cards,
  currentCardId,
  selectedCard,
  setSelectedCard,
  positiveButtonDisabled,
  onAddPaymentMethod,
  ...props
}: Props) {
  const {t} = useTranslation();
  const {title = t('payments.method.change'), negativeLabel = t('common.cancel')} = props;
  const add = {text: t('payments.method.add'), onPress: onAddPaymentMethod};
  const neutral = {action: NEUTRAL, text: props.neutralLabel, onPress: props.onNeutral, disabled: false};
  const positive = {
    action: POSITIVE,
    text: props.positiveLabel,
    onPress: props.onPositive,
    disabled: positiveButtonDisabled,
  };
  const negative = {action: NEGATIVE, text: negativeLabel, onPress: props.onNegative, disabled: false};
  const choices = (isBigScreen ? [neutral, positive, negative] : [negative, positive, neutral]).filter(
    ({text}) => text,
  );
  const menu = isBigScreen ? choices : [];
  const sorted = [
    ...cards.filter(({id}) => id === currentCardId),
    ...cards.filter(({id}) => id !== currentCardId),
  ];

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
      {isBigScreen && <ZelvoButton {...add} style={styles.add} />}
      <SelectPaymentMethod cards={sorted} {...{currentCardId, selectedCard, setSelectedCard}} />
      {isMobile && (
        <View style={styles.buttons}>
          <ZelvoButton {...add} />
          {choices.map(({action, ...button}) => (
            <ZelvoButton key={action} {...button} />
          ))}
        </View>
      )}
    </SubscriptionPopup>
  );
}
