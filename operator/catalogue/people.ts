/*
 * Makes up names from two fixed lists of thirty, which allow 900 pairs; the caller's dice decide
 * which.
 */
import type {Dice} from './dice.ts';

const firstNames =
  'Ada Marek Ines Tobias Lena Oskar Nadia Felix Clara Hugo Mira Jonas Elsa Victor Sofia Adrian Petra Emil Rosa Daniel Vera Anton Iris Samuel Greta Milan Julia Leon Edith Rafael'.split(
    ' ',
  );
/**
 * Also used on their own, as competitors in events without clubs.
 */
export const surnames =
  'Hartwell Nowicki Marchetti Lindqvist Okafor Castellan Brandt Duval Ferreira Hollis Iversen Kowal Larkin Moreau Novak Osterman Pelletier Quinn Rossi Sandoval Thorne Ulrich Vance Whitlock Zeman Ashdown Bellamy Corrigan Drexler Ellery'.split(
    ' ',
  );

/**
 * Takes two draws, first name before surname, from the caller's dice.
 */
export const person = (dice: Dice) => `${dice.one(firstNames)} ${dice.one(surnames)}`;
/** At most that many; nobody twice. */
export const people = (dice: Dice, count: number) => [
  ...new Set(Array.from({length: count}, () => person(dice))),
];
