/*
 * Shows the selected currency on a button that opens a picker: a popup with sections on big
 * screens, a modal list elsewhere. Both pickers are given the same codes and end in the same
 * handler, which closes the picker and hands the code to the owner. Only the open flag is state
 * here, so the button shows a new currency once the owner passes it back.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {SelectionPopup} from '@/components/kit/selectors';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';

export const CurrencyButtonTheme = isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Secondary;

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: dimensions.margins.medium},
});

interface Props {
  /**
   * The codes double as option keys, so they must be unique.
   */
  currencies: readonly string[];
  selectedCurrency: string;
  containerStyle?: StyleProp<ViewStyle>;
  onCurrencyChange: (currency: string) => void;
}

export function CurrencySelect({currencies, selectedCurrency, containerStyle, onCurrencyChange}: Props) {
  const {t} = useTranslation();
  const [isOpen, setOpen] = useState(false);
  const title = t('payments.showPricesIn');
  const close = () => setOpen(false);
  // Does not compare the code with the selected one, so the owner must cope with being told the
  // currency it already has.
  const choose = (currency: string) => {
    close();
    onCurrencyChange(currency);
  };
  return (
    <View style={[styles.row, containerStyle]}>
      <PaymentText textType={TextType.Callout}>{title}</PaymentText>
      <ZelvoButton
        text={selectedCurrency}
        theme={CurrencyButtonTheme}
        onPress={() => setOpen(true)}
        testID="button_currency"
      />
      {isBigScreen ? (
        <SelectionPopup
          visible={isOpen}
          title={title}
          sections={[
            {
              center: true,
              options: currencies.map(code => ({
                key: code,
                text: code,
                selected: code === selectedCurrency,
                // An option of this popup carries its own code in its handler, whereas the modal
                // list below passes the picked value to its change handler.
                onPress: () => choose(code),
              })),
            },
          ]}
          onClose={close}
        />
      ) : (
        <ModalSelect
          visible={isOpen}
          title={title}
          options={currencies.map(code => ({key: code, value: code, label: code}))}
          value={selectedCurrency}
          selectedOptionIcon={IconType.Check}
          onChange={choose}
          onClose={close}
        />
      )}
    </View>
  );
}
