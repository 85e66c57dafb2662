import {MediaType, SeriesType, type Metadata} from '@/foundation/domain';
import {MediaObject} from './MediaObject';
import type {TitleObject} from './TitleObject';

/** A series or one of its seasons. */
export class SeriesObject extends MediaObject {
  seasons: SeriesObject[] = [];
  titles: TitleObject[] = [];
  metadata: Metadata;
  seriesType: SeriesType;
  seasonNumber: number | undefined;
  readonly type: MediaType.Season | MediaType.Series;
  /** The series that a season belongs to. */
  parentSeriesId?: string | undefined;

  constructor(id: string, name: string, metadata: Metadata, seriesType: SeriesType, seasonNumber?: number) {
    super(id, name);
    this.metadata = metadata;
    this.seriesType = seriesType;
    this.seasonNumber = seasonNumber;
    this.type = seriesType === SeriesType.Season ? MediaType.Season : MediaType.Series;
  }

  getType(): MediaType {
    return this.type;
  }

  getPlayable(): undefined {
    return undefined;
  }

  getAllowingProduct(): undefined {
    return undefined;
  }

  override isPlayAllowed(): boolean {
    return false;
  }

  override isBlocked(): boolean {
    return false;
  }
}
