import {useState} from 'react';
import {Image} from 'react-native';
import {useDisposableState} from './disposal';
import {useLazyEffect} from './effects';
import {usePropsDependentRef} from './identity';

type ImageAspectRatio = {uri: string | undefined; ratio: number};

/** Width divided by height; 0 when the picture cannot be measured. Never rejects. */
export async function getImageAspectRatio(uri: string | undefined): Promise<ImageAspectRatio> {
  if (!uri) return {uri, ratio: 0};
  const measured = new Promise<number>((resolve, reject) => {
    Image.getSize(uri, (width, height) => resolve(width && height ? width / height : 0), reject);
  });
  return {uri, ratio: await measured.catch(() => 0)};
}

/** Undefined until something has been measured, and as above 0 for what cannot be. */
export const useImageAspectRatio = (uri: string | undefined): number | undefined => {
  const [latest, setLatest] = useDisposableState<ImageAspectRatio | undefined>(undefined);
  const current = usePropsDependentRef(uri);
  useLazyEffect(() => {
    void getImageAspectRatio(uri).then(measured => {
      // A late answer for an earlier picture says nothing of this one.
      if (measured.uri === current.current) setLatest(measured);
    });
  }, [uri]);
  // Nor does one that could not be measured.
  return latest?.uri === uri ? latest?.ratio : latest?.ratio || undefined;
};

/** The width of a picture that is shown at a fixed height. */
export const useFixedHeightImage = (
  height: number,
  uri: string | undefined,
): {width: number; ratio: number} => {
  const ratio = useImageAspectRatio(uri) ?? 0;
  const [width, setWidth] = useState(0);
  useLazyEffect(() => setWidth(Math.round(ratio * height)), [ratio, height]);
  return {width, ratio};
};
