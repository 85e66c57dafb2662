/*
 * Lays out the logo, the headline and a column of limited width for whatever the caller puts in.
 * It holds no state, so the form and the result of a reset can change places inside the same
 * frame.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {FormHeadline} from '@/components/form/FormHeadline';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {LoginLogo} from '@/components/login/LoginLogo';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {getValue} from '@/foundation/ui/screen';
import {PostProcessors} from '@/i18n';

const {margins} = dimensions;

/**
 * The content grows to at least the height of the scroll view, which lets it be centred when it is
 * short and still scroll when it is taller.
 */
const styles = createStyles({
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: margins.xxxLarge},
  logo: {marginBottom: margins.xLarge},
  block: {width: '100%', maxWidth: getValue({mobile: 300, tablet: 400, defaultValue: 600})},
});

/** The frame of asking for a reset link and of following it. */
export function PasswordPage({children}: {children: ReactNode}) {
  const {t} = useTranslation();
  // With taps set to "handled", a press on a button while the keyboard is open reaches the button
  // at once, instead of merely closing the keyboard.
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={isMobile}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.content}
    >
      <LoginLogo style={styles.logo} />
      <FormHeadline
        title={t('resetPassword.screenTitle', {postProcess: PostProcessors.ToUpperCase})}
        titleUnderline
        textType={TextType.ResetPasswordTriggerScreenTitle}
      />
      <View style={styles.block}>{children}</View>
    </ScrollView>
  );
}
