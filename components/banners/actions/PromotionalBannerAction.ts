/*
 * Decides which buttons the details of a banner offer and what a press on its tile starts. The
 * answers depend on the kind of media, the banner's mode, the number of pages and, for events, on
 * whether mw.catalog calls the channel entitled. They are plain action values; handlerOfAction
 * leads from each to the callback that carries it out.
 */
import {isEvent, isTitle} from '@/foundation/domain';
import {useComparedMemo} from '@/foundation/hooks';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {BannerActionHandlers} from '../BannerProps';
import {PromotionalBannerMode, swimlaneDisplayThreshold} from '../PromotionalBannerMode';

export enum PromotionalBannerAction {
  MoreInfo = 'moreInfo',
  StartEventPlayback = 'startEventPlayback',
  RestartEventPlayback = 'restartEventPlayback',
  StartTitlePlayback = 'startTitlePlayback',
}

const {MoreInfo, RestartEventPlayback, StartEventPlayback, StartTitlePlayback} = PromotionalBannerAction;

export const defaultDetailsActions: readonly PromotionalBannerAction[] = [MoreInfo];

/**
 * Titles and events share onStartPlayback, because that handler tells them apart by the media it
 * is given. The Record type makes the compiler demand an entry for a newly added action.
 */
export const handlerOfAction: Record<PromotionalBannerAction, keyof BannerActionHandlers> = {
  [MoreInfo]: 'onMoreInfo',
  [StartEventPlayback]: 'onStartPlayback',
  [RestartEventPlayback]: 'onRestartPlayback',
  [StartTitlePlayback]: 'onStartPlayback',
};

interface TileActionInput {
  media: MediaObject | undefined;
  mode: PromotionalBannerMode;
  isBlocked?: boolean | undefined;
}

interface DetailsActionsInput extends TileActionInput {
  /** The button on the preview takes the place of all others. */
  fullScreenButtonEnabled?: boolean | undefined;
  numberOfPages: number;
}

export function getHeroBannerDetailsActions({
  media,
  fullScreenButtonEnabled,
  numberOfPages,
}: DetailsActionsInput): PromotionalBannerAction[] {
  if (fullScreenButtonEnabled) return [];
  if (isTitle(media)) return [StartTitlePlayback];
  if (!isEvent(media) || !mw.catalog.isChannelEntitled(media.channelId)) return [];
  // The order matters to the slice below, which keeps the last entry. Beside a strip, an event on
  // air with hasTstv gives start and restart and keeps restart; without hasTstv it keeps start;
  // one with neither leaves the list empty.
  const actions = [
    ...(isOnAir(media) ? [StartEventPlayback] : []),
    ...(media.hasTstv ? [RestartEventPlayback] : []),
  ];
  // Beside a strip, whose tile starts the programme, one button is enough.
  return numberOfPages >= swimlaneDisplayThreshold ? actions.slice(-1) : actions;
}

export function getPromotionalBannerDetailsActions(
  input: DetailsActionsInput,
): readonly PromotionalBannerAction[] {
  if (!input.media || input.mode === PromotionalBannerMode.Dynamic) return [];
  return input.mode === PromotionalBannerMode.Hero
    ? getHeroBannerDetailsActions(input)
    : defaultDetailsActions;
}

export function getPromotionalBannerTileAction({
  media,
  mode,
  isBlocked,
}: TileActionInput): PromotionalBannerAction | undefined {
  if (isBlocked || mode !== PromotionalBannerMode.Hero) return undefined;
  // Whether the event is on air is not asked here: onStartPlayback checks that when pressed and
  // otherwise opens the details.
  if (isEvent(media)) return mw.catalog.isChannelEntitled(media.channelId) ? StartEventPlayback : undefined;
  return isTitle(media) ? StartTitlePlayback : undefined;
}

/** The same list for as long as it holds the same actions. */
export const usePromotionalBannerDetailsActions = (
  input: DetailsActionsInput,
): readonly PromotionalBannerAction[] =>
  useComparedMemo(
    () => getPromotionalBannerDetailsActions(input),
    [input.media, input.mode, input.fullScreenButtonEnabled, input.numberOfPages],
  );
