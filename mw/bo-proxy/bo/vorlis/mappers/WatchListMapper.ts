/*
 * Turns watch list answers into one flat list of media.
 */
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {entriesOf} from '../language/answerHelpers';
import {SeriesMapper} from './SeriesMapper';
import {TitleMapper} from './TitleMapper';

/**
 * The type is decided per title, so programmes and VOD can stand side by side.
 */
const fromTitlesArray = (titles: readonly unknown[]) =>
  titles.map(json => TitleMapper.fromJSON(json, TitleMapper.typeOf(json)));

const fromSeriesArray = (series: readonly unknown[]) => series.map(SeriesMapper.fromJSON);

export const WatchListMapper = {
  fromTitlesArray,
  fromSeriesArray,
  // Answers keep their order, and within each one the titles come before the series.
  fromJSONArray: (answers: readonly unknown[]): MediaObject[] =>
    answers.flatMap(answer => [
      ...fromTitlesArray(entriesOf(answer, 'Titles', 'Title')),
      ...fromSeriesArray(entriesOf(answer, 'SeriesCollection', 'Series')),
    ]),
};
