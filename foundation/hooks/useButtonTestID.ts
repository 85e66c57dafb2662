import {useMemo} from 'react';
import {useTestID} from '@/foundation/ui/testID';
import {StringUtils} from '@/foundation/utils';

type ButtonProps = {text?: string; icon?: {type: string | number}; testID?: string};

export const useButtonTestID = (props: ButtonProps): string => {
  const {text, icon} = props;
  const defaultTestID = useMemo(() => {
    const name = text || icon?.type;
    return name ? `button_${StringUtils.humanCaseToSnakeCase(String(name))}` : 'button';
  }, [text, icon]);
  return useTestID(props, 'ZelvoButton') || defaultTestID;
};
