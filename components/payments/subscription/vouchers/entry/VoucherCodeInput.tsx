/*
 * Offers two layouts for entering a voucher code, both driven by props, with the code and its
 * result owned by the caller. Big screens get the field and its button side by side; other devices
 * get a box that opens a dialog holding them. useControls derives the shared props of field and
 * button for both, so their states stay alike.
 */
import {useRef, useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import type {FocusableTextInputHandle} from '@/components/kit/inputs';
import {Modal} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useEffectOnce} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../../shared/PaymentText';
import {VoucherCodeBox} from '../VoucherCodeBox';
import {VoucherCodeField} from '../VoucherCodeField';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({voucherModal}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'flex-start'},
    field: {width: '65%', paddingEnd: margins.small},
    button: {width: '35%', marginTop: dimensions.inputs.focusBorder},
    shade: {backgroundColor: voucherModal.background, alignItems: 'center'},
    editor: {alignSelf: 'stretch', gap: margins.xLarge},
    close: {alignSelf: 'flex-end'},
  }),
);

interface Props {
  voucherCode: string;
  loading: boolean;
  voucherApplied: boolean;
  error: boolean;
  /**
   * Receives the text as typed; cleaning is left to the owner.
   */
  onChangeVoucherCode: (code: string) => void;
  /** Applies the code, or removes the voucher. */
  onButtonPress: () => Promise<void>;
  /**
   * Called when the user closes the dialog, not when the button's action ends. The big-screen
   * layout has no dialog and doesn't call it.
   */
  onClose: () => void;
  resultMessage?: ReactNode;
}

/**
 * Maps the state onto the two controls. The field is locked during a request and while a voucher
 * is applied, so an applied code can be changed only after removal. The button has no text while
 * loading and is disabled for an empty code.
 */
function useControls({voucherCode, loading, voucherApplied, error, onChangeVoucherCode}: Props) {
  const {t} = useTranslation();
  return {
    field: {
      code: voucherCode,
      disabled: voucherApplied || loading,
      success: voucherApplied,
      validationError: error,
      onChangeText: onChangeVoucherCode,
    },
    button: {
      text: loading
        ? undefined
        : t(voucherApplied ? 'payments.vouchers.remove' : 'voucherRedemption.buttons.activate'),
      theme: voucherApplied ? ZelvoButtonTheme.Destructive : ZelvoButtonTheme.Primary,
      loading,
      disabled: !voucherCode,
      testID: voucherApplied ? 'button_remove' : 'button_activate',
    },
  };
}

/**
 * Lays the field and the result out in one column of 65% beside the button's 35%, so a message
 * appears under the field without moving the button.
 */
function VoucherCodeInputGrosso(props: Props) {
  const styles = useStyles(stylesUpdater);
  const {field, button} = useControls(props);
  const input = useRef<FocusableTextInputHandle>(null);
  // The layout mounts when the entry button is pressed, so focus is moved into the field at once.
  // `void` drops the call's result, as the effect should return nothing.
  useEffectOnce(() => void input.current?.forceFocus());
  return (
    <FocusParent style={styles.row}>
      <View style={styles.field}>
        <VoucherCodeField {...field} ref={input} />
        {props.resultMessage}
      </View>
      <ZelvoButton {...button} size={ButtonSize.M} style={styles.button} onPress={props.onButtonPress} />
    </FocusParent>
  );
}

/** The keyboard would cover a field at the foot of a popup, so the code is typed in a dialog of its own. */
function VoucherCodeInputPiccolo(props: Props) {
  const {voucherCode, voucherApplied, loading, error} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {field, button} = useControls(props);
  // Starts open, because the press that mounted this component already asked for the field.
  const [isEditing, setEditing] = useState(true);
  // Does nothing during a request, so the dialog stays until the outcome is known. The close
  // button and the modal's own close request both come through here.
  const close = () => {
    if (loading) return;
    setEditing(false);
    props.onClose();
  };
  // Pressing the box reopens the dialog, whether to correct a refused code or to remove an applied
  // one. The dialog closes once the button's promise settles, in success or failure, because the
  // result message is drawn under the box behind it. That path leaves out `onClose`, so the
  // owner's open state isn't touched by it.
  return (
    <>
      <Interactive onPress={() => setEditing(true)} testID="button_voucher_code">
        <VoucherCodeBox code={voucherCode} success={voucherApplied} error={error} />
      </Interactive>
      {props.resultMessage}
      <Modal visible={isEditing} onClose={close} style={styles.shade}>
        <View style={styles.editor}>
          <ZelvoButton
            theme={ZelvoButtonTheme.Icon}
            size={ButtonSize.M}
            icon={{type: IconType.Close}}
            onPress={close}
            style={styles.close}
            testID="button_close_voucher"
          />
          <PaymentText centered textType={TextType.VoucherPopupTitle}>
            {t(voucherApplied ? 'payments.vouchers.manageVoucherCode' : 'payments.vouchers.enterVoucherCode')}
          </PaymentText>
          <VoucherCodeField {...field} autoFocus={!voucherApplied} />
          <ZelvoButton
            {...button}
            size={ButtonSize.L}
            onPress={() => props.onButtonPress().finally(() => setEditing(false))}
          />
        </View>
      </Modal>
    </>
  );
}

/**
 * Chosen once when the module loads, so a mounted input can't switch layouts and lose its state.
 */
export const VoucherCodeInput = isBigScreen ? VoucherCodeInputGrosso : VoucherCodeInputPiccolo;
