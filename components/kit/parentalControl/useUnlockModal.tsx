/*
 * Turns a PIN entry into a promise. A request keeps its resolve and reject in a ref, while a copy
 * in the state makes renderModal draw the modal for it. The modal's answer settles the request
 * held in the ref and then clears both. The hook draws nothing by itself, so a caller that leaves
 * out renderModal waits for a PIN nobody can enter.
 */
import {useRef, useState, type ComponentType, type ReactNode} from 'react';
import {createPromise} from '@/foundation/core/async';
import {useFunction} from '@/foundation/hooks';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {UnlockModal, type UnlockModalType} from './UnlockModal';
import {UnlockModalRejection, UnlockModalRejectionReason} from './UnlockModalRejection';

interface Request {
  type: UnlockModalType;
  profile?: Profile | undefined;
  resolve: (pin: string) => void;
  reject: (reason: UnlockModalRejection) => void;
}

const cancel = (request: Request | undefined) =>
  request?.reject(new UnlockModalRejection(UnlockModalRejectionReason.Cancel));

/**
 * Counted for the whole module and used as the React key, so a new request mounts a new modal
 * without the chosen profile or wrong tries of the last.
 */
let requests = 0;

/**
 * Asks for a PIN in a modal, which the caller draws with `renderModal`. The promises answer the accepted PIN, or
 * reject with `UnlockModalRejection`; a new request cancels the one before it.
 */
export function useUnlockModal(onClose?: () => void) {
  // The ref changes at once, the state only with the next render, so callbacks that run in between
  // still find the right request.
  const pending = useRef<Request | undefined>(undefined);
  const [shown, setShown] = useState<(Request & {key: number}) | undefined>(undefined);

  const show = (request: Request | undefined) => {
    pending.current = request;
    setShown(request && {...request, key: requests++});
  };
  const resetUnlockModal = useFunction((): void => {
    cancel(pending.current);
    show(undefined);
  });
  const ask = (type: UnlockModalType, profile?: Profile): Promise<string> => {
    // The earlier caller is rejected first, since its resolve and reject are lost once show
    // replaces the request.
    cancel(pending.current);
    const {promise, resolve, reject} = createPromise<string>();
    show({type, profile, resolve, reject});
    return promise;
  };

  const authorizeProfile = useFunction((profile: Profile): Promise<string> => ask('any', profile));
  const authorizeWithCurrentProfile = useFunction((): Promise<string> => {
    const {currentProfile} = mw.customer;
    // Without a current profile no modal opens. The reason is Error and not Cancel, so
    // isUnlockCancelled answers false.
    if (currentProfile) return ask('any', currentProfile);
    const error = new globalThis.Error('Current profile must be defined!');
    return Promise.reject(new UnlockModalRejection(UnlockModalRejectionReason.Error, error));
  });
  const authorizeWithAdultProfile = useFunction((): Promise<string> => {
    const hasAccountPin = mw.configuration.pinProtectionLevel === PinProtectionLevel.Account;
    // At the account level the current profile is asked directly. Otherwise no profile is passed,
    // and UnlockModal takes the current one if it is adult or offers a choice.
    return hasAccountPin && mw.customer.currentProfile ? authorizeWithCurrentProfile() : ask('adult');
  });

  const succeed = (pin: string) => {
    pending.current?.resolve(pin);
    show(undefined);
  };
  const renderModal = (alsoOnClose?: () => void): ReactNode => {
    if (!shown) return null;
    const {key, type, profile} = shown;
    const close = () => {
      // Held before the callbacks run, as they may ask for another PIN. If B replaces A there,
      // cancel still goes to A and the modal for B stays.
      const request = pending.current;
      onClose?.();
      alsoOnClose?.();
      cancel(request);
      // Unless the callbacks have asked for another PIN.
      if (pending.current === request) show(undefined);
    };
    return (
      <UnlockModal key={key} visible type={type} profile={profile} onClose={close} onSuccess={succeed} />
    );
  };

  return {
    renderModal,
    authorizeProfile,
    authorizeWithCurrentProfile,
    authorizeWithAdultProfile,
    unlockModalVisible: shown !== undefined,
    resetUnlockModal,
  };
}

type Unlocking = ReturnType<typeof useUnlockModal>;
export type UnlockModalProps = Omit<Unlocking, 'renderModal'> & {renderUnlockModal: Unlocking['renderModal']};

/** Gives a component what `useUnlockModal` answers as inputs. */
export function withUnlockModal<Props extends object>(Component: ComponentType<Props & UnlockModalProps>) {
  function WithUnlockModal(props: Props) {
    // Only renderModal changes its name on the way to the component, the rest is passed on as it
    // is.
    const {renderModal, ...unlocking} = useUnlockModal();
    return <Component {...props} {...unlocking} renderUnlockModal={renderModal} />;
  }
  WithUnlockModal.displayName = Component.displayName;
  return WithUnlockModal;
}
