import {Error, ErrorType} from '@/foundation/core/errors';
import {fromEntries} from '@/foundation/core/functions';
import {fetchCode} from '@/platform/restart/fetchCode';

type Operation = (...parameters: never[]) => Promise<unknown>;

/** Operations whose code is fetched when the first of them is called; after a failed fetch the next call tries again. */
export function deferred<Area extends Record<Name, Operation>, Name extends string>(
  load: () => Promise<Area>,
  names: readonly Name[],
): Pick<Area, Name> {
  let area: Promise<Area> | undefined;
  const getArea = () =>
    (area ??= fetchCode(load).catch((cause: unknown) => {
      area = undefined;
      throw new Error(ErrorType.NetworkRequestFailed, String(cause));
    }));
  const call =
    (name: Name): Operation =>
    async (...parameters) =>
      (await getArea())[name](...parameters);
  return fromEntries(names.map(name => [name, call(name)])) as Pick<Area, Name>;
}
