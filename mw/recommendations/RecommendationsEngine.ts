import type {RecommendationsSource} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Where a row stands among the rows of its kind on a page. */
export interface SwimlanePlace {
  /** Counted from 0. */
  index?: number | undefined;
  /** How many rows of this kind the page has. */
  requestedSwimlaneLimit?: number | undefined;
  mediaLimit?: number | undefined;
}

export interface RecommendationsQuery {
  sources: readonly RecommendationsSource[];
  /** Recommend around this item. */
  media?: MediaObject | undefined;
  swimlaneLimits?: SwimlanePlace | undefined;
}

/** Answers recommendation rows where the back office has no service for them. */
export interface RecommendationsEngine {
  getRecommendations(query: RecommendationsQuery): Promise<MediaObject[]>;
}
