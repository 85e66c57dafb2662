/*
 * Picks or composes the text of an alert. For 'USA' a ready text parameter wins, and without one a
 * sentence is put together from the originator, areas and expiry; any other system gets its
 * broadcast text or an empty string.
 */
import {DateUtils} from '@/foundation/core/dates';
import type {CAPInfo} from '@/mw/bo-proxy/bo/CAPMessage';

const parameters = {
  usText: 'EASText',
  header: 'EASHeader',
  originator: 'EAS-ORG',
  canadianText: 'layer:SOREM:1.0:Broadcast_Text',
};

const originators: ReadonlyMap<string, string> = new Map([
  ['PEP', 'Primary Entry Point Station'],
  ['CIV', 'Civil authorities'],
  ['WXR', 'National Weather Service'],
  ['EAS', 'EAS Participant'],
  ['EAN', 'Emergency Action Notification Network'],
]);

function formatExpiry(expires: Date | undefined): string {
  if (!expires) return '';
  const isToday = DateUtils.isSameDay(expires, new Date());
  return DateUtils.formatDate(expires, isToday ? 'hh:mm A' : 'MM/DD/YYYY hh:mm A');
}

function composeText({params, event, areasDescriptions, expires, description, instruction}: CAPInfo): string {
  const header = params.get(parameters.header);
  // An empty originator parameter also falls through to the header, where 'ZCZC-WXR-TOR-039173'
  // yields WXR. Without a code there is no text at all, whereas an unknown code just leaves the
  // issuer blank.
  const code = params.get(parameters.originator) || (header && /ZCZC-([A-Z]{3})-/.exec(header)?.[1]);
  if (!code) return '';
  const issuer = originators.get(code) ?? '';
  const areas = areasDescriptions.join(',');
  return (
    `A ${issuer} has issued a ${event} for ${areas}, effective until ${formatExpiry(expires)}. ` +
    `${description} ${instruction}`
  );
}

/** What the user reads, by the alert system of the country. */
export const getAlertText = (info: CAPInfo, easType: string | null | undefined): string =>
  easType === 'USA'
    ? (info.params.get(parameters.usText) ?? composeText(info))
    : (info.params.get(parameters.canadianText) ?? '');
