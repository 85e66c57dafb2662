import {Children, isValidElement, type ReactNode} from 'react';
import {If} from './If';

interface CaseProps<Value> {
  value: Value;
  children?: ReactNode;
}

/** Content for one value of the `Switch` around it. */
export const Case = <Value,>({children}: CaseProps<Value>): ReactNode => children;

interface SwitchProps<Value, Expression> {
  expression: Expression;
  /** `Case` elements with values of their own. */
  children?: ReactNode;
  match?: (value: Value, expression: Expression) => boolean;
  /** Keep every case and show only those that match. */
  hide?: boolean;
}

const isSame = (value: unknown, expression: unknown) => value === expression;

export function Switch<Value, Expression>(props: SwitchProps<Value, Expression>): ReactNode {
  const {expression, children, match = isSame, hide} = props;
  const cases = Children.toArray(children).filter(isValidElement<CaseProps<Value>>);
  if (!hide) return cases.find(element => match(element.props.value, expression));
  return cases.map(element => (
    <If key={`case-${String(element.props.value)}`} hide condition={match(element.props.value, expression)}>
      {element}
    </If>
  ));
}
