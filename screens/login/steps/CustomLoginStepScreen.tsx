/*
 * Lets the user pick from choices or type a value, and sends the result as selectedChoices. The
 * outer component takes the back press and counts the questions; the count is the key of Question,
 * which holds the selection, so that another question starts with a fresh one. An answer leaves
 * through onNextStep, while the cancel button and the back press both end in onCancelStep.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {formStyles} from '@/components/form/formStyles';
import {LabeledTextInput} from '@/components/kit/inputs';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {buttonTextPostProcessor, FormButton} from '@/components/payments/shared/FormButton';
import {SplashBackground} from '@/components/screen/SplashBackground';
import {withLayer} from '@/components/screen/withLayer';
import {Log} from '@/foundation/core/log';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {
  CustomSSOActionType,
  type CustomSSOActionRequest,
  type CustomSSOActionResponse,
} from '@/mw/sso/CustomSSOActionRequest';
import {LoginStepSelection, SelectionType} from './LoginStepSelection';

const TAG = 'CustomLoginStepScreen';

/**
 * Growing and centring together keep a short question in the middle of the screen, while a long
 * one becomes taller than it and scrolls.
 */
const stylesUpdater = new StylesUpdater(({defaultColors}) =>
  createStyles({
    content: {flexGrow: 1, justifyContent: 'center', padding: dimensions.margins.xxLarge},
    message: {color: defaultColors.text, textAlign: 'center'},
  }),
);

/**
 * Asks the keyboard not to change the typed value by correction, capitals or completion.
 */
const inputProps = {autoCorrect: false, autoCapitalize: 'none', autoComplete: 'off'} as const;

interface Props extends Pick<CustomSSOActionRequest, 'type' | 'choices' | 'message'> {
  onNextStep: (response: CustomSSOActionResponse) => void;
  onCancelStep: () => void;
}

function Question({type, choices, message, onNextStep, onCancelStep}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The aliases in the order of choosing, or the typed text as a single element. While it is
  // empty, button_next is disabled.
  const [selection, setSelection] = useState<string[]>([]);

  // A single choice replaces the one before. With MultiChoice a second press takes the alias out,
  // and a third puts it at the end: pressing a, b, a, a leaves b, a. For InputValue nothing
  // happens here, as the text comes through answer.
  const choose = (alias: string) => {
    if (type === CustomSSOActionType.SingleChoice) setSelection([alias]);
    if (type !== CustomSSOActionType.MultiChoice) return;
    setSelection(last => (last.includes(alias) ? last.filter(chosen => chosen !== alias) : [...last, alias]));
  };
  // Under the finger a field also reports the nothing that it starts with.
  const answer = (text: string) => setSelection(last => (text || last.length > 0 ? [text] : last));
  const next = () => {
    Log.info(TAG, 'onNext');
    onNextStep({selectedChoices: selection});
  };
  const cancel = () => {
    Log.info(TAG, 'onCancel');
    onCancelStep();
  };

  // InputValue gets a text field and any other type the list, with check boxes for MultiChoice and
  // radio buttons otherwise. An empty message takes no place.
  return (
    <View style={formStyles.column}>
      {message ? (
        <ZelvoText textType={isBigScreen ? TextType.Body : TextType.SubheadMedium} style={styles.message}>
          {t(message)}
        </ZelvoText>
      ) : null}
      {type === CustomSSOActionType.InputValue ? (
        <LabeledTextInput
          testID="input_login_step"
          label=""
          hasTVPreferredFocus
          inputProps={inputProps}
          onChangeText={answer}
        />
      ) : (
        <LoginStepSelection
          items={choices}
          selectedItems={selection}
          selectionType={
            type === CustomSSOActionType.MultiChoice ? SelectionType.CheckBox : SelectionType.RadioBox
          }
          onPress={choose}
        />
      )}
      <FormButton
        testID="button_next"
        positive
        text={t('common.next', {postProcess: buttonTextPostProcessor})}
        disabled={selection.length === 0}
        onPress={next}
      />
      <FormButton
        testID="button_cancel"
        text={t('common.cancel', {postProcess: buttonTextPostProcessor})}
        onPress={cancel}
      />
    </View>
  );
}

/** One of the questions that the sign-on server asks during a login. */
export function CustomLoginStepScreen(props: Props) {
  const {type, choices, message} = props;
  const styles = useStyles(stylesUpdater);
  // The next question may come before anything else was drawn.
  const [shown, setShown] = useState({type, choices, message, key: 0});
  // Setting state while rendering makes React render again at once, before Question is drawn with
  // the old key. The choices are compared by reference: a caller that builds the array anew at
  // each render clears the selection, and the same array with the same type and message counts as
  // the same question.
  if (shown.type !== type || shown.choices !== choices || shown.message !== message) {
    setShown({type, choices, message, key: shown.key + 1});
  }
  useLoginAreaBackPressCapture(() => {
    Log.info(TAG, 'onBackButton');
    props.onCancelStep();
    return true;
  });

  return (
    <View testID="screen_login_step" style={defaultStyles.flex1}>
      {isMobile && <SplashBackground />}
      <ScrollView bounces={false} keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Question key={shown.key} {...props} />
      </ScrollView>
    </View>
  );
}

export default withLayer(CustomLoginStepScreen, TAG);
