import {createContext, useContext} from 'react';

type TestIDs = Record<string, string | ((props: object) => string | undefined)>;

/** Gives the components of a kind ("Modal") the test id that they take below this point. */
export const TestIDContext = createContext<TestIDs>({});

export function useTestID(props: {testID?: string | undefined}, kind: string): string | undefined {
  const assigned = useContext(TestIDContext)[kind];
  return props.testID || (typeof assigned === 'function' ? assigned(props) : assigned);
}
