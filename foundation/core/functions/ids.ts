import {makeCounter} from './values';

const digits = '0123456789abcdefghijklmnopqrstuvwxyz';

/** A random id, also unique across devices: over 80 random bits. */
export const shortId = (random: () => number = Math.random): string =>
  Array.from({length: 16}, () => digits[Math.floor(random() * digits.length)]).join('');

const nextId = makeCounter(1);

/** Unique within a run. */
export const generateUniqueId = (prefix = ''): string => `${prefix}${nextId()}`;

/** Starts every log line of one request. */
export const httpRequestLogPrefix = (id: string, networkMs?: number, parsingMs?: number): string => {
  const times = [
    networkMs !== undefined && `network ${networkMs} ms`,
    parsingMs !== undefined && `parsing ${parsingMs} ms`,
  ];
  return [`[${id}]`, ...times.filter(time => time !== false)].join(' ');
};
