import type {TextStyle} from 'react-native';
import {hostModule} from '@/platform/hostModule';

export interface TextToMeasure extends TextStyle {
  text: string;
  width: number;
  textBreakStrategy: 'simple';
  /** The line, counted from 0, of which the end is asked. */
  lineInfoForLine: number;
}

export interface TextMeasure {
  lineCount: number;
  /** The offset in the text at which the asked line ends. */
  lineInfo?: {end: number};
}

interface TextMeasurement {
  measure(text: TextToMeasure): Promise<TextMeasure>;
}

/** Lays the text out without drawing it; only Android's host can. */
export async function measureText(text: TextToMeasure): Promise<TextMeasure> {
  const measurement = hostModule<TextMeasurement>('TextMeasurement');
  if (!measurement) throw new TypeError('This host measures no texts');
  return measurement.measure(text);
}
