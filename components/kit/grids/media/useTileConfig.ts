import {useMemo} from 'react';
import type {TileConfig} from '@/components/kit/tiles';
import {mw} from '@/mw/mw';
import type {CommonMediaGridProps} from './MediaGridProps';

/** One for all tiles of a grid; a new one draws them all again. */
export const useTileConfig = ({
  componentSettings,
  revision,
}: Pick<CommonMediaGridProps, 'componentSettings' | 'revision'>): TileConfig => {
  const showEpisodeTitle =
    mw.configuration.showEpisodeTitleInsteadOfSeriesTitle || Boolean(componentSettings?.['showEpisodeTitle']);
  return useMemo(
    () => ({showEpisodeTitle}),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- what the tiles show of their items may have changed
    [showEpisodeTitle, revision],
  );
};
