/*
 * Lets screens ask for the chat widget through a registry shared by context. A second context
 * counts how deeply a screen is nested, and that count is the priority of its request. With live
 * chat disabled the providers pass their children through and the hook does nothing.
 */
import {createContext, useContext, useEffect, useRef, useState, type ReactNode} from 'react';
import {useIsScreenFocused, useLazyEffect, useLazyValue} from '@/foundation/hooks';
import {liveChatEnabled} from '@/mw/developer/liveChat';
import {LiveChatRegistry} from './LiveChatRegistry';

type Props = {children?: ReactNode};

/** How many base screens enclose this point. */
export const ZelvoScreenCountContext = createContext(0);
/**
 * Undefined outside of the provider, where the hook then registers nothing.
 */
const LiveChatContext = createContext<LiveChatRegistry | undefined>(undefined);

export const ZelvoScreenCountContextProvider = ({contextValue, children}: Props & {contextValue: number}) =>
  liveChatEnabled ? (
    <ZelvoScreenCountContext value={contextValue}>{children}</ZelvoScreenCountContext>
  ) : (
    children
  );

function LiveChatContextProviderComponent({children}: Props) {
  const registry = useLazyValue(() => new LiveChatRegistry());
  // Applies once without any request, so the widget is hidden until a screen asks for it.
  useEffect(() => void registry.apply(), [registry]);
  return <LiveChatContext value={registry}>{children}</LiveChatContext>;
}

export const LiveChatContextProvider = ({children}: Props) =>
  liveChatEnabled ? (
    <LiveChatContextProviderComponent>{children}</LiveChatContextProviderComponent>
  ) : (
    children
  );

function useLiveChatRequest({visible}: {visible: boolean}) {
  const registry = useContext(LiveChatContext);
  // Fixed at the first render: a screen outside all others reads 0 and gets 1, one nested in it
  // reads 1 and gets 2.
  const [priority] = useState(useContext(ZelvoScreenCountContext) + 1);
  const {isScreenFocused} = useIsScreenFocused();
  const requester = useRef<string | undefined>(undefined);
  // A request lives as long as the focus: blur or unmount takes it back, and the next focus
  // registers a new id.
  useLazyEffect(() => {
    if (!registry || !isScreenFocused) return undefined;
    const id = registry.registerVisibilityRequester({visible, priority});
    requester.current = id;
    return () => registry.unregisterVisibilityRequester(id);
  }, [registry, isScreenFocused]);
  // Changes the request in place, without a new id. After a blur the ref still holds the old id,
  // which the registry no longer knows and therefore does not add again.
  useLazyEffect(() => {
    if (requester.current) registry?.updateVisibilityRequester(requester.current, {visible, priority});
  }, [visible]);
  return {ZelvoScreenCountContextProvider, screenOrdinalNumber: priority};
}

/** Asks for the chat widget while the screen is in front; the most deeply nested screen decides. */
export const useLiveChatVisibility: typeof useLiveChatRequest = liveChatEnabled
  ? useLiveChatRequest
  : () => ({ZelvoScreenCountContextProvider, screenOrdinalNumber: 0});
