import {ZelvoButton, ZelvoButtonTheme, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';

const {formButton, margins} = dimensions;

const styles = createStyles({
  button: {
    width: '100%',
    marginTop: formButton.marginTop,
    paddingHorizontal: isBigScreen ? margins.xxLarge : margins.large,
  },
});

export const buttonTextPostProcessor = isBigScreen ? PostProcessors.ToUpperCase : PostProcessors.Capitalize;

export interface FormButtonProps extends ZelvoButtonProps {
  positive?: boolean | undefined;
}

/** The full-width button of forms and results. */
export const FormButton = ({positive, style, ...props}: FormButtonProps) => (
  <ZelvoButton
    theme={positive && isMobile ? ZelvoButtonTheme.Quinary : ZelvoButtonTheme.Primary}
    {...props}
    style={[styles.button, style]}
  />
);
