import {Log} from '@/foundation/core/log';
import {describeError} from '@/mw/payment/describeError';
import {FormButton, type FormButtonProps} from '../../shared/FormButton';
import {useSingleFlight} from '../../shared/hooks/useSingleFlight';

/** Busy until its action has settled. */
export function FormAsyncButton({
  onPress,
  loading,
  ...props
}: Omit<FormButtonProps, 'onPress'> & {onPress: () => Promise<unknown>}) {
  const [run, isBusy] = useSingleFlight(() =>
    onPress().catch((error: unknown) =>
      Log.error('FormAsyncButton', 'onPress: action returned error', describeError(error)),
    ),
  );
  return <FormButton {...props} loading={isBusy || loading} onPress={() => void run()} />;
}
