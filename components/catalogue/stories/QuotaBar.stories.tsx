/*
 * Shows the quota bar with a margin around it, for an unused, a partly used and a nearly exhausted
 * quota.
 */
import type {ComponentProps} from 'react';
import {QuotaBar} from '@/components/library/QuotaBar';
import {defineStory} from './defineStory';

/**
 * The upper limit matches the largest available value among the variants, 600.
 */
const minutes = {kind: 'range', min: 0, max: 600, step: 1} as const;

export const quotaBarStory = defineStory<ComponentProps<typeof QuotaBar>>({
  title: 'QuotaBar',
  Component: ({args}) => <QuotaBar {...args} style={{margin: 20}} />,
  controls: {available: minutes, remaining: minutes},
  // Variants change only what differs: remaining 90 of 240 means 150 used, and 119 of 600 is about
  // 19.8%.
  getBase: () => ({available: 240, remaining: 240}),
  variants: {
    '0/240 used': {},
    '150/240 used': {remaining: 90},
    'less then 20% remaining': {available: 600, remaining: 119},
  },
});
