/*
 * Hands the value of the parental control context to components, as a hook or as props through a
 * wrapper.
 */
import {useContext, type ComponentType} from 'react';
import {ParentalControlContext, type ParentalControl} from './parentalControlContext';

export const useParentalControl = (): ParentalControl => useContext(ParentalControlContext);

/** Gives a component what `useParentalControl` answers as inputs. */
export function withParentalControl<Props extends object>(Component: ComponentType<Props & ParentalControl>) {
  // The context's values are spread last, so they win over props of the same name.
  const WithParentalControl = (props: Props) => <Component {...props} {...useParentalControl()} />;
  WithParentalControl.displayName = Component.displayName;
  return WithParentalControl;
}
