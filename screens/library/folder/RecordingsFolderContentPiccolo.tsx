/*
 * Lays out the folder for smaller screens; while the list loads, controls and actions are
 * overridden with null, which works because that spread comes after the frame's.
 */
import {ListScreenPiccolo} from '@/components/library/piccolo/ListScreenPiccolo';
import {RecordingsList} from '@/components/library/piccolo/RecordingsList';
import type {RecordingsFolderContentProps} from './RecordingsFolderContent';

export const RecordingsFolderContentPiccolo = ({
  list,
  emptyMessage,
  ...frame
}: RecordingsFolderContentProps) => (
  <ListScreenPiccolo {...frame} {...(list.isLoading && {controls: null, actions: null})}>
    {emptyMessage || <RecordingsList {...list} />}
    {frame.children}
  </ListScreenPiccolo>
);
