/*
 * Resolves a tile's test ID, with a title-based fallback for any empty result.
 */
import {useTestID} from '@/foundation/hooks';
import {StringUtils} from '@/foundation/utils';

export const useTileTestID = (testID: string | undefined, title: string): string =>
  useTestID({testID}, 'MediaTile') || `tile_${StringUtils.humanCaseToSnakeCase(title)}`;
