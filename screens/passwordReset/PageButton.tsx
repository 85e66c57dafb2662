import {useTranslation} from 'react-i18next';
import {formStyles} from '@/components/form/formStyles';
import {
  buttonTextPostProcessor,
  FormButton,
  type FormButtonProps,
} from '@/components/payments/shared/FormButton';

/** A button of the password pages, by the key of its text. */
export function PageButton({label, ...props}: FormButtonProps & {label: string}) {
  const {t} = useTranslation();
  return (
    <FormButton
      {...props}
      text={t(label, {postProcess: buttonTextPostProcessor})}
      style={formStyles.column}
    />
  );
}
