/*
 * A ready-made secondary button with a back icon and a translated text, to which the caller adds
 * the press handler, the focus priority and extra style.
 */
import {useTranslation} from 'react-i18next';
import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';

// Points the other way in right-to-left layouts, as `BackArrow` does not.
const icon = {type: IconType.BackMobile};
/**
 * Keeps the button from stretching across a column; the caller's style comes later in the array
 * and so wins over this one.
 */
const styles = createStyles({button: {alignSelf: 'flex-start'}});

export function SectionBackButton({
  style,
  ...button
}: Pick<ZelvoButtonProps, 'onPress' | 'style' | 'focusPriority'>) {
  const {t} = useTranslation();
  return (
    <ZelvoButton
      {...button}
      text={t('newMediaDetails.back')}
      theme={ZelvoButtonTheme.Secondary}
      icon={icon}
      style={[styles.button, style]}
    />
  );
}
