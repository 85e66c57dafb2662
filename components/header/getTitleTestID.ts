/*
 * Derives the test ID of a header title from the title's text.
 */
import {StringUtils} from '@/foundation/utils';

export const getTitleTestID = (title: string): string =>
  `header_title_${StringUtils.humanCaseToSnakeCase(title)}`;
