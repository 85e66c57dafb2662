import {useEffect, useRef, useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {Keyboard, View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {DoubleBackground} from '@/components/kit/layout';
import {ErrorPopup, useErrorPopup, type ErrorPopupData} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {withCode, type EditResult} from '@/components/settings/EditResult';
import {ForwardButton} from '@/components/wizard/ForwardButton';
import {Log} from '@/foundation/core/log';
import {useNavigation, useSafeAwait} from '@/foundation/hooks';
import {isMobile, isPhone, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';

const {margins} = dimensions;
/** In a browser the field loses the focus before the click on Done arrives. */
const clickTime = isWeb ? 500 : 0;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    screenHeader: {backgroundColor: settingsScreen.headerBackground},
    buttons: {flexDirection: 'row', alignItems: 'center', gap: margins.small},
    top: {alignItems: 'center', paddingVertical: margins.xxLarge},
    content: {flex: 1, alignSelf: 'stretch'},
  }),
);

export function handleProfileEditSubmitResponse(
  result: EditResult,
  navigation: {goBack: () => void} | undefined,
  showError: (error: ErrorPopupData) => void,
): void {
  if (result.ok) {
    if (isPhone) navigation?.goBack();
    return;
  }
  Log.error('SettingsProfileEdit', 'Error while trying to save profile:', result.error);
  showError(withCode(result.error));
}

function useLingering(isOn: boolean): boolean {
  const [lingers, setLingering] = useState(isOn);
  if (isOn && !lingers) setLingering(true);
  useEffect(() => {
    if (isOn) return undefined;
    const timer = setTimeout(() => setLingering(false), clickTime);
    return () => clearTimeout(timer);
  }, [isOn]);
  return lingers;
}

interface Props {
  title: string;
  testID: string;
  /** Above the content of phones and tablets. */
  header?: ReactNode;
  onSubmit?: (() => Promise<EditResult>) | undefined;
  /** Cancel and Done, in place of the title of phones and tablets. */
  buttonsVisible?: boolean | undefined;
  children?: ReactNode;
}

/** The frame of the profile's screens that have a text to save. */
export function SettingsProfileEdit({
  title,
  testID,
  header,
  onSubmit,
  buttonsVisible = false,
  children,
}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const isSubmitting = useRef(false);
  const [busy, setBusy] = useState(false);
  const hasButtons = (useLingering(buttonsVisible) || busy) && onSubmit !== undefined;

  const submit = async () => {
    if (!onSubmit || isSubmitting.current) return;
    isSubmitting.current = true;
    Keyboard.dismiss();
    setBusy(true);
    handleProfileEditSubmitResponse(await safeAwait(onSubmit()), navigation, showError);
    isSubmitting.current = false;
    setBusy(false);
  };
  const buttons = (
    <View style={styles.buttons}>
      <ZelvoButton
        theme={ZelvoButtonTheme.Secondary}
        size={ButtonSize.S}
        text={t('settings.cancel')}
        onPress={() => Keyboard.dismiss()}
      />
      <ForwardButton text={t('common.done')} busy={busy} onPress={() => void submit()} />
    </View>
  );

  return (
    <ZelvoScreen
      testID={testID}
      embedded={!isPhone}
      showOperatorLogo={!isPhone}
      showLiveChat
      showBigScreenHeader
      bigScreenHeaderProps={{title: toUpperCase(title), style: styles.screenHeader}}
      mobileHeaderProps={{...(hasButtons ? {rightContent: buttons} : {title}), style: styles.screenHeader}}
    >
      <View style={styles.content}>
        {isMobile && header ? <DoubleBackground topChild={header} topStyle={styles.top} /> : null}
        {children}
      </View>
      <ErrorPopup error={error} onClose={onCloseErrorPopup} />
    </ZelvoScreen>
  );
}
SettingsProfileEdit.displayName = 'SettingsProfileEdit';
