/*
 * Lays out the folder for big screens: a truthy emptyMessage replaces the grid, while the
 * children, which hold the popups, are drawn in either case.
 */
import {ListScreenGrosso} from '@/components/library/grosso/ListScreenGrosso';
import {RecordingsGrid} from '@/components/library/grosso/RecordingsGrid';
import type {RecordingsFolderContentProps} from './RecordingsFolderContent';

export const RecordingsFolderContentGrosso = ({
  list,
  emptyMessage,
  ...frame
}: RecordingsFolderContentProps) => (
  <ListScreenGrosso {...frame} keepsMenu>
    {emptyMessage || <RecordingsGrid {...list} />}
    {frame.children}
  </ListScreenGrosso>
);
