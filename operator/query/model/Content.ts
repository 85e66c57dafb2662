/*
 * Presents playable content and the customer's right to it. An item is an on-demand asset, a
 * programme or a recording of a programme, and the presence of `programme` and `recording` decides
 * which dates, duration and products apply. The end of the entitlement is derived from the
 * recording, the access or the plan, in that order, and the entitlement state follows from it.
 */
import {accessTo, paidUp} from '../../accounts/entitlement.ts';
import {day, guideReach} from '../../catalogue/guide.ts';
import {productById} from '../../catalogue/products.ts';
import {isoTime} from '../../catalogue/tools.ts';
import type {Viewer} from '../door.ts';
import {farAhead, longAgo, present, to, type Definition, type Items} from './Definition.ts';
import {recordedSeconds} from './recorder.ts';
import {entitlementState, plansOfStation, salesOfAsset, withOwnPlan} from './sales.ts';
import {isAdult, workOf} from './works.ts';

type Item = Items['Content'];

const propertyScheme = 'urn:quillet:metadata:cs:CustomContentPropertyCS:2020:';

const recordingsAreKept = 90 * day;

/**
 * A programme is sold through the plans of its station, anything else through the sales of the
 * asset itself.
 */
const salesOf = ({asset, programme}: Item) =>
  programme ? plansOfStation(programme.station) : salesOfAsset(asset);

/**
 * Counted from the start of the programme, not its end. A recording lasts 90 days from there, and
 * content without a programme has no near end.
 */
const lastAvailability = ({programme, recording}: Item) =>
  programme ? isoTime(programme.start + (recording ? recordingsAreKept : guideReach)) : farAhead;

/** What a plan opens is the customer's until its period ends, or for a day at a time while a payment is overdue. */
const planEnd = (content: Item, {account, now}: Viewer) => {
  const plans = present(...salesOf(content).map(({product}) => product.plan?.id));
  // Subscriptions are matched by plan and not by product, so two products that carry the same plan
  // count alike.
  const ends = account.subscriptions
    .filter(
      ({status, productId}) =>
        paidUp.includes(status) && plans.some(id => id === productById(productId)?.plan?.id),
    )
    .map(({endTime}) => Date.parse(endTime));
  // The latest end wins, but never less than a day from now: a period that ended two hours ago
  // still gives an end 24 hours ahead. Without a matching subscription there is no period to end.
  return ends.length > 0 ? isoTime(Math.max(now + day, ...ends)) : farAhead;
};

/** Nothing when the customer may not watch it. What was recorded outlasts the plan. */
const entitlementEnd = (content: Item, viewer: Viewer) => {
  // Comes before the access check, so a recording never depends on it. A protected one is kept
  // without a near end.
  if (content.recording) {
    return content.recording.isProtected ? farAhead : lastAvailability(content);
  }
  const {status, availableTo} = accessTo(viewer.account, content.asset, viewer.now);
  // An end that the access itself names goes before that of the plan.
  return status === 'available' ? (availableTo ?? planEnd(content, viewer)) : undefined;
};

export const Content: Definition<Item> = {
  id: ({id}) => id,
  props: {
    // Without an ingest id both aliases carry the content id.
    Aliases: ({id, asset}) => ({
      Alias: [
        {type: 'VodBackOfficeId', Value: id},
        {type: 'IngestId', Value: asset.externalIds?.ingestId ?? id},
      ],
    }),
    DurationInSeconds: ({asset, recording}) => (recording ? recordedSeconds(recording) : asset.duration),
    RecommendedPlaybackNPT: ({programme}, {run}) => (programme ? run.settings.recordingLead : 0),
    FirstAvailability: ({programme}) => (programme ? isoTime(programme.start) : longAgo),
    LastAvailability: lastAvailability,
    // Derived from the end date, so state and date cannot disagree.
    EntitlementState: (content, viewer) => entitlementState(entitlementEnd(content, viewer) !== undefined),
    EntitlementEnd: entitlementEnd,
    // Each deep link adds two entries in a row, its address and its provider.
    CustomProperties: ({asset}) => ({
      CustomProperty: (asset.externalResources?.deepLink ?? []).flatMap(({sourceUrl, metadata}) => [
        {href: `${propertyScheme}DeeplinkUrl`, Value: sourceUrl},
        {href: `${propertyScheme}ExternalContentProvider`, Value: metadata.providerName},
      ]),
    }),
    // A programme is judged by the work it shows, not by its asset.
    IsAdult: ({asset, programme}) => isAdult(programme ? workOf(programme) : asset),
    IsViewableOnCpe: () => true,
    IsRecording: ({recording}) => recording !== undefined,
    ProductCount: content => salesOf(content).length,
  },
  relations: {Products: to('Product', (content, viewer) => withOwnPlan(salesOf(content), viewer))},
};
