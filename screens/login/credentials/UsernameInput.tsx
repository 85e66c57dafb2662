/*
 * Keeps a LabeledTextInput in step with the username in the volatile credentials. The name known
 * at the start goes in as the initial value, unless the caller gives one; later names are pushed
 * in through the change emitter.
 */
import {useContext, type ComponentProps} from 'react';
import {AppContext} from '@/components/app/AppContext';
import {ChangeTextEvents, LabeledTextInput, type ChangeTextEventEmitter} from '@/components/kit/inputs';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {useChangeEffect, useLazyValue} from '@/foundation/hooks';
import {MAX_LOGIN_USERNAME_LENGTH} from '@/foundation/ui/constants';

/** Shows the name that the application knows: of the last attempt, or of an account that was just made. */
export function UsernameInput({
  initialValue,
  changeTextEventEmitter,
  ...props
}: ComponentProps<typeof LabeledTextInput>) {
  const username = useContext(AppContext).volatileCredentials?.username;
  const ownEmitter = useLazyValue<ChangeTextEventEmitter>(() => new EventEmitter());
  // A caller's emitter takes precedence, so that its events and those sent here reach the input by
  // the same channel.
  const emitter = changeTextEventEmitter ?? ownEmitter;
  useChangeEffect(() => {
    // Credentials that were cleared leave the text in the field alone.
    if (!username) return;
    // The name itself is kept out of the log.
    Log.debug('UsernameInput', 'The known user name has changed');
    emitter.notify(ChangeTextEvents.Change, username);
  }, [username]);

  return (
    <LabeledTextInput
      maxLength={MAX_LOGIN_USERNAME_LENGTH}
      {...props}
      initialValue={initialValue ?? username}
      changeTextEventEmitter={emitter}
    />
  );
}
