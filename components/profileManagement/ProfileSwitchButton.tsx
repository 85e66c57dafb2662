/*
 * Renders the settings button that offers to switch profiles, with theme, text style and letter
 * case chosen by screen size.
 */
import {useTranslation} from 'react-i18next';
import {ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {TextType} from '@/components/kit/text';
import {SettingsButton} from '@/components/settings/SettingsButton';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';

/**
 * Platform and sizes are fixed while the app runs, so icon and look are built once and shared by
 * all renders.
 */
const icon = {type: IconType.SwitchProfile, size: dimensions.icon.xxsmall, overrideSize: true};
const look = isBigScreen
  ? {theme: ZelvoButtonTheme.Primary}
  : {theme: ZelvoButtonTheme.Secondary, textType: TextType.Subhead};

/**
 * The caller's props are spread first, so look, icon and text hold against them.
 */
export function ProfileSwitchButton(props: Pick<ZelvoButtonProps, 'ref' | 'onPress' | 'style'>) {
  const {t} = useTranslation();
  const {toUpperCase, capitalize} = useLocalized();
  const setCase = isBigScreen ? toUpperCase : capitalize;
  return <SettingsButton {...props} {...look} icon={icon} text={setCase(t('common.switchProfile'))} />;
}
