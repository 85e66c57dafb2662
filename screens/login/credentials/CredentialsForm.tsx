/*
 * Draws the name and password form and passes what was typed to the login of the attempt it is
 * given. The texts live in a ref and not in state, so a keystroke does not by itself render the
 * form again. Typing goes through type, which also dismisses the error on show; the button and the
 * keyboard's submit both end in signIn, which reads the ref. The attempt's error comes back as
 * marked fields, a message below the form and a different place for the focus.
 */
import {useContext, useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {AppContext} from '@/components/app/AppContext';
import {formStyles} from '@/components/form/formStyles';
import {ZelvoSuspense} from '@/components/kit/conditional';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {LabeledTextInput} from '@/components/kit/inputs';
import {createStyles} from '@/components/kit/styling';
import {LoginLogo} from '@/components/login/LoginLogo';
import {FormButton} from '@/components/payments/shared/FormButton';
import {environment, KnownVarsValues} from '@/foundation/environment';
import {useChangeEffect, useLazyEffect} from '@/foundation/hooks';
import {isAnyBrowser, isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import {ForgotCredentialsButton} from './ForgotCredentialsButton';
import {LoginAlternatives} from './LoginAlternatives';
import {LoginErrorNotification} from './LoginErrorNotification';
import {convertErrorTypeToMessage, isLoginError, isOfflineError} from './loginErrors';
import type {LoginAttempt} from './useLoginAttempt';
import {UsernameInput} from './UsernameInput';

/**
 * Like the two below, it sits behind a dynamic import, so this module does not pull it in
 * statically; hence the ZelvoSuspense around each place of use.
 */
const BackOfficeSelector = loadOnDemand(async () => (await import('./demo/BackOfficeSelector')).default);
const ChangeBackOfficeButton = loadOnDemand(
  async () => (await import('./demo/ChangeBackOfficeButton')).default,
);
const SettingsPaymentMethodSelector = loadOnDemand(
  async () => (await import('./demo/SettingsPaymentMethodSelector')).default,
);

/**
 * Read once, when the module loads: a later change of the setting does not reach a form that is
 * already running.
 */
const isBackOfficeSelectable = environment.getBoolean(KnownVarsValues.selectableBO);
const isPaymentMethodSelectable = environment.getBoolean(KnownVarsValues.selectablePaymentMethod);

const {margins} = dimensions;

const styles = createStyles({
  content: {
    flexGrow: 1,
    justifyContent: 'center',
    paddingHorizontal: margins.xxLarge,
    paddingTop: isBigScreen ? margins.large : margins.huge,
  },
  logo: {marginBottom: margins.large},
  input: {marginTop: margins.small, marginBottom: margins.small},
});

/**
 * Automatic correction or a capital first letter would alter a name or a password behind the
 * user's back.
 */
const plainText = {autoCorrect: false, autoCapitalize: 'none'} as const;
const usernameProps = {...plainText, autoComplete: 'username'} as const;
const passwordProps = {...plainText, autoComplete: 'current-password'} as const;

interface Props {
  attempt: LoginAttempt;
  /**
   * The screen sets it after the offline popup was closed, and only where the configuration
   * enables the selection.
   */
  offersBackOfficeChange: boolean;
}

export function CredentialsForm({attempt: {error, dismissError, login}, offersBackOfficeChange}: Props) {
  const {t} = useTranslation();
  const {defaultCredentials, volatileCredentials} = useContext(AppContext);
  const knownUsername = volatileCredentials?.username ?? '';
  // The known name is put here as well as in the field, so that pressing the button without
  // touching the field still sends it. The argument counts for the first render only.
  const typed = useRef({username: knownUsername, password: ''});
  // UsernameInput shows a name that becomes known later, and the ref must follow or signIn would
  // send the old one. An empty name is skipped, so losing the known credentials does not wipe what
  // was typed.
  useChangeEffect(() => {
    if (knownUsername) typed.current.username = knownUsername;
  }, [knownUsername]);

  // The comparison keeps the error alive: after a failed login as "user1", a field that reports
  // "user1" again changes nothing, while "user12" is stored and takes the message away.
  const type = (field: 'username' | 'password', text: string) => {
    // Under the finger a field also reports what it starts with.
    if (typed.current[field] === text) return;
    typed.current[field] = text;
    dismissError();
  };
  const signIn = () => {
    const {username, password} = typed.current;
    // Two empty fields give undefined, for which login takes the default credentials. If just one
    // is filled, both go out as they are, the other as an empty string.
    login(username || password ? {username, password} : undefined);
  };
  const submit = () => {
    const {username, password} = typed.current;
    // Submitting from the keyboard signs in only in a browser. A name without a password, and with
    // no default credentials, does nothing here, though the button would send it.
    if (isAnyBrowser && ((username && password) || defaultCredentials)) signIn();
  };

  // It steers the focus too: normally the name field asks for it, but after a login error the
  // sign-in button does, with priority 1 instead of 0.
  const isInvalid = isLoginError(error);
  // While this holds, focus moving within the form does not dismiss the error. The popup on the
  // screen hangs on that same error and would vanish with it.
  const isOffline = isOfflineError(error);
  // The offline popup speaks for itself, so only other errors get a message, including those that
  // do not mark the fields.
  const message = error && !isOffline ? convertErrorTypeToMessage(t, error.type) : undefined;
  const scrollView = useRef<ScrollView>(null);
  // On a small phone it stands below the edge.
  useLazyEffect(() => {
    // The effect depends on the error and not on the message, so a new error with the same wording
    // scrolls down again.
    if (message) scrollView.current?.scrollToEnd();
  }, [error]);

  // Shared by both inputs: a login error marks the two together, as it does not tell which of them
  // was wrong.
  const field = {validationError: isInvalid, onSubmitEditing: submit, style: styles.input};
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <ScrollView
        ref={scrollView}
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <LoginLogo style={styles.logo} />
        <FocusParent
          enterStrategy="byPriority"
          focusPriority={1}
          onInternalFocusUpdate={isOffline ? undefined : dismissError}
        >
          <View style={formStyles.column}>
            <ZelvoSuspense silent>
              {isBackOfficeSelectable && <BackOfficeSelector />}
              {isPaymentMethodSelectable && <SettingsPaymentMethodSelector />}
            </ZelvoSuspense>
            <UsernameInput
              {...field}
              testID="input_username"
              label={t('credentials.username')}
              inputProps={usernameProps}
              hasTVPreferredFocus={!isInvalid}
              onChangeText={text => type('username', text)}
            />
            <LabeledTextInput
              {...field}
              testID="input_password"
              label={t('credentials.password')}
              secureTextEntry
              inputProps={passwordProps}
              onChangeText={text => type('password', text)}
            />
            <FormButton
              testID="button_sign_in"
              positive
              useSpecialPrimaryStyling
              text={t('credentials.login', {postProcess: PostProcessors.ToUpperCase})}
              focusPriority={isInvalid ? 1 : 0}
              hasTvPreferredFocus={isInvalid}
              onPress={signIn}
            />
            <ForgotCredentialsButton getUsername={() => typed.current.username} />
            <ZelvoSuspense silent>{offersBackOfficeChange && <ChangeBackOfficeButton />}</ZelvoSuspense>
          </View>
          <LoginAlternatives />
        </FocusParent>
        <LoginErrorNotification message={message} />
      </ScrollView>
    </ZelvoInteractiveController>
  );
}
