import {useState, type ComponentType} from 'react';
import {TextInput, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Sample} from '../Sample';

/** Typed in, switched, or chosen from a list. */
type Control = 'text' | 'number' | 'boolean' | readonly unknown[];
export type LogAction = (name: string) => () => void;

interface StoryModule<Args> {
  title: string;
  Component: ComponentType<Args & {log: LogAction}>;
  controls?: {[name: string]: Control};
  base: Args;
  /** Each overrides the base. */
  variants: Record<string, Partial<NoInfer<Args>>>;
}

export const storyContainer = {marginHorizontal: 'auto', marginVertical: 10} as const;
const field = {backgroundColor: 'white', padding: 8};

function ControlView({
  control,
  value,
  onChange,
}: {
  control: Control;
  value: unknown;
  onChange: (value: unknown) => void;
}) {
  const text = typeof value === 'string' ? value : (JSON.stringify(value) ?? 'none');
  if (control === 'text' || control === 'number')
    return (
      <TextInput
        style={field}
        defaultValue={text}
        onChangeText={typed => onChange(control === 'text' ? typed : Number(typed) || 0)}
      />
    );
  const options: readonly unknown[] = control === 'boolean' ? [false, true] : control;
  return (
    <ZelvoButton
      text={text}
      onPress={() => onChange(options[(options.indexOf(value) + 1) % options.length])}
    />
  );
}

export function defineStory<Args extends object>({
  title,
  Component,
  controls = {},
  base,
  variants,
}: StoryModule<Args>) {
  function Story({variant, log}: {variant: string; log: LogAction}) {
    const [args, setArgs] = useState<Args>({...base, ...variants[variant]});
    const values = new Map<string, unknown>(Object.entries(args));
    return (
      <View>
        <Component {...args} log={log} />
        {Object.entries(controls).map(([name, control]) => (
          <Sample key={name} name={name}>
            <ControlView
              control={control}
              value={values.get(name)}
              onChange={value => setArgs({...args, [name]: value})}
            />
          </Sample>
        ))}
      </View>
    );
  }
  return {title, variants: Object.keys(variants), Story};
}
