/*
 * Draws the input that fits a story's control and reports each change as a value of the right
 * type. Controls with options go to Options, a boolean becomes a checkbox, and the rest share one
 * input element.
 */
import type {Control} from './Control';

interface Props {
  name: string;
  control: Control;
  value: unknown;
  onChange: (value: unknown) => void;
}

const toLabel = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

function Options({name, control, value, onChange}: Props & {control: Extract<Control, {options: unknown}>}) {
  const {kind, options} = control;
  // Positions serve as values because the DOM returns strings, which would lose numbers and
  // undefined. A value that is not among the options gives -1.
  if (kind === 'select') {
    return (
      <select
        aria-label={name}
        value={options.findIndex(option => option === value)}
        onChange={({target}) => onChange(options[Number(target.value)])}
      >
        {options.map((option, index) => (
          <option key={toLabel(option)} value={index}>
            {option ?? 'none'}
          </option>
        ))}
      </select>
    );
  }
  const chosen: unknown[] = Array.isArray(value) ? value : [value];
  // Keeps an option if exactly one holds: it was chosen, or it is the one flipped. With a, b, c
  // and a chosen, flipping b gives a, b, and flipping a gives an empty list. The result follows
  // the order of the options.
  const flip = (flipped: unknown) =>
    options.filter(option => chosen.includes(option) !== (option === flipped));
  return options.map(option => (
    <label key={toLabel(option)} style={{color: 'white', fontFamily: 'sans-serif'}}>
      <input
        type={kind === 'radio' ? 'radio' : 'checkbox'}
        checked={chosen.includes(option)}
        onChange={() => onChange(kind === 'radio' ? option : flip(option))}
      />
      {option ?? 'none'}
    </label>
  ));
}

/** The browser's own fields: the catalogue's page is only ever opened in one. */
export function ControlView({control, ...props}: Props) {
  const {name, value, onChange} = props;
  if ('options' in control) return <Options {...props} control={control} />;
  if (control.kind === 'boolean')
    return (
      <input type="checkbox" aria-label={name} checked={value === true} onChange={() => onChange(!value)} />
    );

  // The description is taken out so that just min, max and step reach the input.
  const {kind, description: _description, ...limits} = control;
  const read = (text: string) => {
    if (kind === 'text' || kind === 'color') return text;
    // An emptied field means no value; Number('') would give 0.
    return text === '' ? undefined : Number(text);
  };
  return (
    <input
      {...limits}
      type={kind}
      aria-label={name}
      value={toLabel(value)}
      onChange={({target}) => onChange(read(target.value))}
    />
  );
}
