/*
 * Collects the visibility requests of screens by id and, after a debounce of 100 ms, turns them
 * into one call to the chat widget, if there is one.
 */
import {debounce} from '@/foundation/core/async';
import {generateUniqueId} from '@/foundation/core/functions';
import {findLiveChatWidget} from '@/platform/liveChat';

type LiveChatRequest = {visible: boolean; priority: number};

const applyDelay = 100;

/** What the screens ask of the chat widget: the highest priority wins, among equals the latest request. */
export class LiveChatRegistry {
  private readonly requests = new Map<string, LiveChatRequest>();

  readonly apply = debounce(() => {
    // The sort is stable and the map keeps insertion order, so the last element is the latest of
    // the highest priority; without requests the widget is hidden.
    const winner = [...this.requests.values()].sort((a, b) => a.priority - b.priority).pop();
    findLiveChatWidget()?.call(winner?.visible ? 'minimize' : 'hide');
  }, applyDelay);

  registerVisibilityRequester(request: LiveChatRequest): string {
    const id = generateUniqueId();
    this.requests.set(id, request);
    void this.apply();
    return id;
  }

  unregisterVisibilityRequester(id: string): void {
    this.requests.delete(id);
    void this.apply();
  }

  updateVisibilityRequester(id: string, request: LiveChatRequest): void {
    // Deleting first moves the request to the map's end, which makes it the latest; an unknown id
    // adds nothing.
    if (this.requests.delete(id)) this.requests.set(id, request);
    void this.apply();
  }
}
