import {StringUtils} from '@/foundation/utils';

/** For the `TestIDContext` of both VOD screens. */
export const vodTestIDs = {
  ZelvoButton: (props: object) =>
    'text' in props && typeof props.text === 'string' && props.text
      ? `button_${StringUtils.humanCaseToSnakeCase(props.text)}`
      : 'button',
  Modal: 'modal_subcategory_selection',
};
