/*
 * Gives stories a shared container style, a white text colour and two sample texts, a short one
 * and one long enough to wrap.
 */
import {constColors} from '@/components/kit/styling/colors';

export const storyContainer = {marginHorizontal: 'auto', marginVertical: 10} as const;
export const whiteText = {color: constColors.white};

export const customText = {
  short: 'Short text',
  long: "Lorem Ipsum is simply dummy text of the printing and typesetting industry. Lorem Ipsum has been the industry's standard dummy text ever since the 1500s, when an unknown printer took a galley of type and scrambled it to make a type specimen book.",
};
