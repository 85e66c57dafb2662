import {type ReactNode} from 'react';
import {MoreActionsContext} from '@/components/kit/grids/touch/MoreActionsContext';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import type {MediaMoreActionsPopupProps} from './MediaMoreActionsPopup';

const MediaMoreActionsPopup = loadDialog(
  async () => (await import('./MediaMoreActionsPopup')).MediaMoreActionsPopup,
);

// Once shown it stays: a playback that it has started may still have a question.
const renderMoreActions = (props: MediaMoreActionsPopupProps) => (
  <DeferredMount until={!!props.media}>
    <MediaMoreActionsPopup {...props} />
  </DeferredMount>
);

/** Gives the touch grids below it their list of actions. */
export const MoreActionsProvider = ({children}: {children?: ReactNode}) => (
  <MoreActionsContext value={renderMoreActions}>{children}</MoreActionsContext>
);
