/*
 * Compiles the text of a filter into a function that judges one subject. The parser descends from
 * `||` through `&&` to single terms, with one shared position in the text, and each level returns
 * a closure over the tests below it. Nothing is read until such a test runs and asks its subject
 * for members by name. Compiled filters are kept by their text, so they hold no state of a
 * request.
 */
import {isRecord} from '../http/shape.ts';
import {badQuery} from './refusals.ts';

/** What a filter is asked about. */
export interface Subject {
  now: number;
  /** The members of a property; of a relation their number, which need not be counted beyond `enough`. */
  read(name: string, enough: number): readonly unknown[];
}

type Test = (subject: Subject) => boolean;

export interface Filter {
  test: Test;
  /** The properties and relations that it names, in lower case. */
  names: string[];
}

/** Looks through a container, such as `{Picture: [...]}`. */
export const membersOf = (value: unknown): readonly unknown[] => {
  if (value === undefined) {
    return [];
  }
  // `{Rating: [a, b]}` gives `[a, b]`, and a plain value becomes a list of one.
  return isRecord(value) ? Object.values(value).flat() : [value];
};

/** `name` is in lower case. */
export const attributeOf = (member: unknown, name = 'value') => {
  if (!isRecord(member)) {
    return name === 'value' ? member : undefined;
  }
  return Object.entries(member).find(([key]) => key.toLowerCase() === name)?.[1];
};

export const compare = <T extends string | number>(a: T, b: T) => (a === b ? 0 : a < b ? -1 : 1);

const orders: Record<string, (order: number) => boolean> = {
  '==': order => order === 0,
  '!=': order => order !== 0,
  '<=': order => order <= 0,
  '>=': order => order >= 0,
  '<': order => order < 0,
  '>': order => order > 0,
};

/** Dates are all written alike, so they compare as texts. */
const holds = (actual: unknown, operator: string, wanted: string, now: number) => {
  // Objects and absent values satisfy no operator, not even `!=`.
  if (typeof actual !== 'string' && typeof actual !== 'number' && typeof actual !== 'boolean') {
    return false;
  }
  const text = String(actual).toLowerCase();
  // `^` has no entry in the table, which makes it the test for contained text.
  const isInOrder = orders[operator];
  if (!isInOrder) {
    return text.includes(wanted);
  }
  if (wanted === 'now()') {
    return isInOrder(compare(Date.parse(String(actual)), now));
  }
  // Numbers are subtracted: 10 against `9` gives 1, so `Count>9` holds, where as texts `10` would
  // come before `9`. A wanted value that is no number gives NaN, for which only `!=` holds.
  return isInOrder(typeof actual === 'number' ? actual - Number(wanted) : compare(text, wanted));
};

const parse = (source: string): Filter => {
  // Lowering the whole text makes names, keywords and wanted values alike in case. The source is
  // kept for the error message.
  const text = source.toLowerCase();
  const names: string[] = [];
  let at = 0;

  const fail = (): never => {
    throw badQuery(`The filter cannot be read at ${at}: ${source}`);
  };
  const skip = (token: string) => {
    const isNext = text.startsWith(token, at);
    at += isNext ? token.length : 0;
    return isNext;
  };
  // Patterns need the `y` flag: it ties the match to `at` exactly, so nothing in between is
  // skipped unnoticed.
  const take = (pattern: RegExp) => {
    pattern.lastIndex = at;
    const found = pattern.exec(text) ?? fail();
    at = pattern.lastIndex;
    return found;
  };
  const closedBy = <T>(token: string, inner: T) => (skip(token) ? inner : fail());

  const path = () => {
    const [, name = '', attribute] = take(/(\w+)(?:\.(\w+))?/y);
    // Recorded in the order of reading, on which `onOneMember` relies.
    names.push(name);
    return {name, attribute};
  };

  const comparison = (): Test => {
    const {name, attribute} = path();
    // Operators of two characters are tried first, or `<=` would be read as `<` with a value that
    // begins with `=`.
    const [operator] = take(/[=!<>]=|[<>^]/y);
    // A quoted value may contain `&&` or brackets; an unquoted one ends before them. `now()` needs
    // its own alternative because of its closing bracket.
    const [whole, quoted] = take(/"([^"]*)"|now\(\)|(?:(?!&&|\|\|)[^)\]])+/y);
    const wanted = quoted ?? whole;
    // One more than the wanted number settles each comparison of a count.
    const enough = Number(wanted) + 1;
    return subject =>
      subject
        .read(name, enough)
        .some(member => holds(attributeOf(member, attribute), operator, wanted, subject.now));
  };

  /** All tests in the brackets are about one and the same member of the list that they name. */
  const onOneMember = (): Test => {
    // The first name read inside the brackets is the list. Inside, that name stands for the one
    // member under test, while other names are still read in full.
    const first = names.length;
    const inner = closedBy(']', disjunction());
    const list = names[first] ?? fail();
    return ({now, read}) =>
      read(list, Infinity).some(member =>
        inner({now, read: (name, enough) => (name === list ? [member] : read(name, enough))}),
      );
  };

  const term = (): Test => {
    if (skip('!')) {
      // Negates just the next term: `!a&&b` means `(!a)&&b`.
      const inner = term();
      return subject => !inner(subject);
    }
    // Must be tried before a comparison, which would take `isnull` for a property name.
    if (skip('isnull(')) {
      const {name} = closedBy(')', path());
      return subject => subject.read(name, 1).length === 0;
    }
    if (skip('(')) {
      return closedBy(')', disjunction());
    }
    return skip('[') ? onOneMember() : comparison();
  };

  const joined = (token: string, next: () => Test) => {
    const tests = [next()];
    while (skip(token)) {
      tests.push(next());
    }
    return tests;
  };

  const conjunction = (): Test => {
    const tests = joined('&&', term);
    return subject => tests.every(test => test(subject));
  };

  const disjunction = (): Test => {
    const tests = joined('||', conjunction);
    return subject => tests.some(test => test(subject));
  };

  const test = disjunction();
  // Text left over, such as the last bracket of `Count>1)`, is an error too.
  return at === text.length ? {test, names: [...new Set(names)]} : fail();
};

const keptFilters = 2000;
const compiled = new Map<string, Filter>();

/**
 * At 2000 entries the whole store is emptied before the lookup, which bounds its size. A text that
 * cannot be parsed throws before it is stored, so it is parsed anew each time.
 */
export const compileFilter = (text: string) => {
  if (compiled.size >= keptFilters) {
    compiled.clear();
  }
  const filter = compiled.get(text) ?? parse(text);
  compiled.set(text, filter);
  return filter;
};
