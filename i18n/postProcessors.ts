import type {PostProcessorModule} from 'i18next';
import {caseFunction, i18nUtils, type CaseOperation} from './caseRules';

/** A lookup names one of them: `t('common.ok', {postProcess: PostProcessors.ToUpperCase})`. */
export enum PostProcessors {
  ToUpperCase = 'toUpperCase',
  ToLowerCase = 'toLowerCase',
  Capitalize = 'capitalize',
}

// "{{lang:el}}…{{lang}}" encloses words of another language. Interpolation would drop the tags, so it leaves
// markers in their place until the whole text gets its case.
const tag = /\{\{lang(:\w{2,})?\}\}/;
const markers = /_\{lang(:\w{2,})?\}_/g;
const segments = /_\{lang:(\w{2,})\}_(.+?)_\{lang\}_/g;

export const hasInterpolationLangTag = (text: string): boolean => tag.test(text);

export const replaceInterpolationTags = (text: string): string =>
  text.replace('{{', () => '_{').replace('}}', () => '}_');

const postProcessor = (name: PostProcessors, operation: CaseOperation): PostProcessorModule => ({
  type: 'postProcessor',
  name,
  process: (text: string, _key, _values, {language}: {language: string}) => {
    const changeCase = caseFunction(operation, language);
    if (!text.includes('_{lang')) return changeCase(text);
    const cased = text.replace(segments, (_segment, code: string, words: string) =>
      (i18nUtils[code]?.[operation] ?? changeCase)(words),
    );
    return changeCase(cased.replace(markers, ''));
  },
});

export const toUpperCasePostProcessor = postProcessor(PostProcessors.ToUpperCase, 'toUpperCase');
export const toLowerCasePostProcessor = postProcessor(PostProcessors.ToLowerCase, 'toLowerCase');
export const capitalizePostProcessor = postProcessor(PostProcessors.Capitalize, 'capitalize');
