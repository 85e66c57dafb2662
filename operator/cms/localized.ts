import {firstSentence} from '../catalogue/tools.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import {names} from './texts/names.ts';
import {seriesStories} from './texts/seriesStories.ts';
import {stories} from './texts/stories.ts';

const allStories = [...stories, ...seriesStories];

const tableOf = (language: 1 | 2) =>
  new Map([
    ...allStories.map(story => [firstSentence(story[0]), firstSentence(story[language])] as const),
    ...[...names, ...allStories].map(text => [text[0], text[language]] as const),
  ]);

const tables: Record<string, Map<string, string>> = {de: tableOf(1), he: tableOf(2)};

/** Pictures name no language; they mean the one that the client named last. */
export const languageOf = (request: OperatorRequest) =>
  (request.run.language =
    (request.query.get('language') ?? request.header('X-LANGUAGE'))?.slice(0, 2) ?? request.run.language);

/** With the operator's own names in that language; titles of films stay as they are. */
export const localized = <T>(language: string, answer: T): T => {
  const table = tables[language];
  if (!table || answer === undefined) return answer;
  const kept = new Set<unknown>();
  const text = JSON.stringify(answer, function (this: unknown, key, part: unknown) {
    // What a row asks for is no name, but a text box has its text there.
    if (key === 'references' && !String(part).startsWith('<')) kept.add(part);
    return typeof part === 'string' && !kept.has(this) ? (table.get(part) ?? part) : part;
  });
  return JSON.parse(text);
};
