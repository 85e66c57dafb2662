import type {ComponentType} from 'react';
import {StyleSheet} from 'react-native';
import {useLazyValue} from '@/foundation/hooks';
import {FocusParent, type FocusOptions, type FocusParentHandle} from './FocusParent';
import {useFocusParent} from './useFocusParent';

const styles = StyleSheet.create({container: {flex: 1}});

/** Puts the screen into a focus parent and hands it that parent, as a prop of the given name. */
export const withFocusParent = <Name extends string, Props extends object>(
  Component: ComponentType<Props & Record<Name, FocusParentHandle>>,
  name: Name,
): ComponentType<Props> => {
  const WithFocusParent = (props: Props) => {
    const [onReady, focus] = useFocusParent();
    const parent = useLazyValue(() => ({focus: (options?: FocusOptions) => focus(options)}));
    const given = {[name]: parent} as Record<Name, FocusParentHandle>;
    return (
      <FocusParent style={styles.container} debugName={name} onReady={onReady}>
        <Component {...props} {...given} />
      </FocusParent>
    );
  };
  WithFocusParent.displayName = `withFocusParent(${Component.displayName ?? Component.name})`;
  return WithFocusParent;
};
