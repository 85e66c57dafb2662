import type {NavigationAction, NavigationState, PartialState} from '@react-navigation/native';
import {createRef, type RefObject} from 'react';
import {doNothing} from '@/foundation/core/functions';

/** What is asked of a navigator's object, or of the container of all; either may lack some of it. */
interface Navigator {
  addListener?(event: string, callback: (event: never) => void): () => void;
  removeListener?(event: string, callback: (event: never) => void): void;
  canGoBack?(): boolean;
  navigate?(route: {name: string; params?: object | undefined}): void;
  getParent?(): unknown;
  dangerouslyGetParent?(): unknown;
  getState?(): NavigationState | undefined;
  dangerouslyGetState?(): NavigationState | undefined;
  dispatch?(action: NavigationAction): void;
  goBack?(): void;
  isFocused?(): boolean | undefined;
  reset?(state: NavigationState | PartialState<NavigationState>): void;
  setParams?(params: object): void;
}

const emptyState: NavigationState = {index: 0, key: '', routes: [], stale: false, type: '', routeNames: []};

/** The navigation object of a screen that is drawn outside any navigator; harmless while its reference is empty. */
export class NavigationDelegate {
  public constructor(private readonly navigationRef: RefObject<object | null> = createRef()) {}

  private get target(): Navigator {
    return this.navigationRef.current ?? {};
  }

  public readonly addListener = (event: string, callback: (event: never) => void): (() => void) =>
    this.target.addListener?.(event, callback) ?? doNothing;

  public readonly removeListener = (event: string, callback: (event: never) => void): void =>
    this.target.removeListener?.(event, callback);

  public readonly canGoBack = (): boolean => this.target.canGoBack?.() === true;

  public readonly navigate = (name: string, ...rest: (object | undefined)[]): void =>
    this.target.navigate?.({name, params: rest.length === 1 ? rest[0] : undefined});

  public readonly getParent = (): unknown => this.target.getParent?.();

  public readonly dangerouslyGetParent = (): unknown =>
    this.target.dangerouslyGetParent?.() ?? this.getParent();

  public readonly getState = (): NavigationState => this.target.getState?.() ?? emptyState;

  public readonly dangerouslyGetState = (): NavigationState =>
    this.target.dangerouslyGetState?.() ?? this.getState();

  public readonly dispatch = (action: NavigationAction): void => this.target.dispatch?.(action);

  public readonly goBack = (): void => this.target.goBack?.();

  public readonly isFocused = (): boolean => this.target.isFocused?.() ?? true;

  public readonly reset = (state: NavigationState | PartialState<NavigationState>): void =>
    this.target.reset?.(state);

  public readonly setOptions = doNothing;

  public readonly setParams = (params: object): void => this.target.setParams?.(params);
}
