import {Cta, CtaRange} from '@/foundation/domain';
import {toList, toNumber, toObject, toText} from '@/foundation/utils/json';
import {GenreMapper} from './GenreMapper';
import {PictureMapper} from './PictureMapper';

const ctaPictureType = 'cta';

export const CtaMapper = {
  ctaFromCtaJson(json: unknown): Cta {
    const {uid, title, duration} = toObject(json);
    const pictures = PictureMapper.picturesFromJson(json);
    const ownPictures = pictures.filter(({type}) => type === ctaPictureType);
    const cta = new Cta(toText(uid), toText(title));
    cta.duration = toNumber(duration);
    cta.genres = GenreMapper.genresFromJson(json);
    cta.pictures = ownPictures.length > 0 ? ownPictures : pictures;
    return cta;
  },

  ctaRangesFromCtaJson: (cta: Cta, json: unknown): CtaRange[] =>
    toList(toObject(json)['relationAttributes']).map(range => {
      const {displayStartTime, displayEndTime} = toObject(range);
      return new CtaRange(cta, toNumber(displayStartTime), toNumber(displayEndTime));
    }),

  ctaRangesFromJson: (asset: unknown): CtaRange[] =>
    toList(toObject(toObject(asset)['relations'])['cta'])
      .flatMap(json => CtaMapper.ctaRangesFromCtaJson(CtaMapper.ctaFromCtaJson(json), json))
      .sort((a, b) => a.displayStartTime - b.displayStartTime),
};
