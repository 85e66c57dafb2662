/*
 * Loads the frame of the folder on demand, the Grosso one for big screens and the Piccolo one
 * otherwise, so just the layout in use is imported; both take the same props.
 */
import type {ReactNode} from 'react';
import type {ListScreenProps} from '@/components/library/ListScreenProps';
import type {RecordingsListProps} from '@/components/library/RecordingTileProps';
import {loadPlace} from '@/components/pages/loadPlace';
import {isBigScreen} from '@/foundation/platform';

export interface RecordingsFolderContentProps extends ListScreenProps {
  list: RecordingsListProps;
  /** In place of the list. */
  emptyMessage: ReactNode;
}

export const RecordingsFolderContent = loadPlace<RecordingsFolderContentProps>(async () =>
  isBigScreen
    ? (await import('./RecordingsFolderContentGrosso')).RecordingsFolderContentGrosso
    : (await import('./RecordingsFolderContentPiccolo')).RecordingsFolderContentPiccolo,
);
