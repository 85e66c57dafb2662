import {lazy, type ComponentType, type ReactNode} from 'react';

/** A component that is loaded when it is first drawn. The toolkit's own form forgets its type parameters. */
export const lazily = <Component extends (props: never) => ReactNode>(
  load: () => Promise<Component>,
): Component =>
  lazy(async () => ({default: (await load()) as unknown as ComponentType<object>})) as unknown as Component;
