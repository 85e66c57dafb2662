import type {ReactNode} from 'react';
import type {LinkInbox} from '@/screens/links/LinkInbox';
import type {AppMachine} from '../machine/AppMachine';
import type {AppValues} from '../machine/AppStore';

/** What the root gives to the tree of each state. */
export interface TreeProps {
  app: AppMachine;
  values: AppValues;
  inbox: LinkInbox;
  /** These outlive a change of the tree; each tree draws those that belong in it. */
  overlays: {
    easAlert: ReactNode;
    easAlertVisible: boolean;
    exitConfirmation: ReactNode;
    notification: ReactNode;
  };
}
