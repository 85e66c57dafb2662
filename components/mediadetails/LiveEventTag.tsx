/*
 * Picks the tag for a broadcast that is running or for one that is not, placed as on details
 * screens.
 */
import {TagPosition, Tags, ZelvoTag} from '@/components/kit/tiles';

export const LiveEventTag = ({isBroadcastedNow}: {isBroadcastedNow: boolean}) => (
  <ZelvoTag
    position={TagPosition.Details}
    tag={isBroadcastedNow ? Tags.liveBroadcastNow : Tags.liveBroadcastFuture}
  />
);
