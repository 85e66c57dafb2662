import {VASTParser} from '@dailymotion/vast-client';
import VMAP, {type AdSource} from '@dailymotion/vmap';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {xmlUtils, type XmlElement} from '@/foundation/core/xml';
import {ZelvoVMAPManifestType, type VastAd, type VastCreative, type Vmap, type VmapBreak} from './vast';

const TAG = 'VMAPMapper';

/** Names the parts that must stay as they are first, so that nothing inside them looks like a tag. */
const untouchedOrPrefix = /<!\[CDATA\[[\s\S]*?\]\]>|<!--[\s\S]*?-->|(<\/?)[^\s<>/:!?"'=]+:/g;

const removePrefixes = (text: string): string =>
  text.replace(untouchedOrPrefix, (match, tagStart: string | undefined) => tagStart ?? match);

const toManifestType = (type = ''): ZelvoVMAPManifestType | undefined =>
  Object.values(ZelvoVMAPManifestType).find(known => known === type.toLowerCase());

/** Progress events come named with their time. */
const toEventName = (name: string): string => name.replace(/^progress-.*/, 'progress');

interface ParsedAd extends Omit<VastAd, 'creatives'> {
  creatives: (Omit<VastCreative, 'skipDelay'> & {skipDelay?: number | null})[];
}

const toVastAd = (ad: ParsedAd): VastAd => ({
  ...ad,
  creatives: ad.creatives.map(({skipDelay, trackingEvents = {}, ...creative}) => {
    const events: Record<string, readonly string[]> = {};
    for (const [name, urls] of Object.entries(trackingEvents)) events[toEventName(name)] ??= urls;
    return {
      ...creative,
      trackingEvents: events,
      // Without a time the ad cannot be skipped.
      ...(skipDelay !== undefined && {skipDelay: skipDelay ?? -1}),
    };
  }),
});

/** Not `parseVAST`: that one leaves out ads without a media file, which the stream has all the same. */
const parseVast = async (vast: XmlElement): Promise<VmapBreak['adSource']> => {
  const document = xmlUtils.parseXmlString('<?xml version="1.0" encoding="UTF-8"?><VAST/>');
  if (document.documentElement) {
    document.replaceChild(document.importNode(vast, true), document.documentElement);
  }
  const parser = new VASTParser();
  const ads: ParsedAd[] = await parser.parse(document, {isRootVAST: true});
  return {ads: ads.map(toVastAd), errorURLTemplates: parser.getErrorURLTemplates()};
};

const parseAdSource = async (source: AdSource | null): Promise<VmapBreak['adSource']> => {
  if (!source) throw new Error(ErrorType.ParsingError, 'An ad break has no ad source');
  const {vastAdData, ...rest} = source;
  return {...rest, ...(vastAdData ? await parseVast(vastAdData) : {ads: [], errorURLTemplates: []})};
};

const readManifest = (text: string): VMAP & Pick<Vmap, 'timeOffset' | 'type'> => {
  try {
    const document = xmlUtils.parseXmlString(removePrefixes(text));
    const root = document.getElementsByTagName('VMAP')[0];
    const timeOffset = Number.parseInt(root?.getAttribute('timeOffset') ?? '', 10) || 0;
    const type = toManifestType(root?.getAttribute('type') ?? '');
    return Object.assign(new VMAP(document), {timeOffset, type});
  } catch (error) {
    Log.error(TAG, 'something went wrong while parsing VMAP', error);
    throw error;
  }
};

/** Reads the ad breaks that an ad server describes. */
export const VMAPMapper = {
  async parse(text: string): Promise<Vmap> {
    const manifest = readManifest(text);
    const adBreaks = await Promise.all(
      manifest.adBreaks.map(async adBreak => ({
        ...adBreak,
        timeOffset: adBreak.timeOffset ?? '',
        adSource: await parseAdSource(adBreak.adSource),
      })),
    );
    return {adBreaks, timeOffset: manifest.timeOffset, type: manifest.type};
  },
};
