/*
 * Wraps ZelvoButton with the defaults of a confirming button. The size may be overridden by the
 * caller, while the label, loading and disabled states are worked out here and win over the spread
 * props.
 */
import {useTranslation} from 'react-i18next';
import {ButtonSize, ZelvoButton, type ZelvoButtonProps} from '@/components/kit/buttons';
import {isBigScreen} from '@/foundation/platform';
import {useLocalized} from '@/i18n';

interface Props extends ZelvoButtonProps {
  /**
   * Empties the label and disables the button, whatever disabled says.
   */
  busy?: boolean | undefined;
}

/** The confirming button of forms and wizards. */
export function ForwardButton({busy = false, text, hasTvPreferredFocus = true, disabled, ...props}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  // An empty text gets the default label too.
  const label = text || t('common.next');
  return (
    <ZelvoButton
      size={isBigScreen ? ButtonSize.M : ButtonSize.S}
      {...props}
      text={busy ? '' : isBigScreen ? toUpperCase(label) : label}
      loading={busy}
      disabled={busy || disabled}
      hasTvPreferredFocus={hasTvPreferredFocus}
    />
  );
}
ForwardButton.displayName = 'ForwardButton';
