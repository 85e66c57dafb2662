/*
 * Gives a button its test ID: the one useTestID finds, else one built from its text or icon type.
 */
import {useMemo} from 'react';
import {useTestID} from '@/foundation/ui/testID';
import {StringUtils} from '@/foundation/utils';

type ButtonProps = {
  text?: string | undefined;
  icon?: {type: string | number} | undefined;
  testID?: string | undefined;
};

export const useButtonTestID = (props: ButtonProps): string => {
  const {text, icon} = props;
  const defaultTestID = useMemo(() => {
    // An empty text also falls through to the icon.
    const name = text || icon?.type;
    return name ? `button_${StringUtils.humanCaseToSnakeCase(String(name))}` : 'button';
  }, [text, icon]);
  return useTestID(props, 'ZelvoButton') || defaultTestID;
};
