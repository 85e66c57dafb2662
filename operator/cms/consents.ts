/** What a new customer is asked to agree to. */
export const consents = [
  {
    name: 'zelvo-eula',
    version: '1',
    type: 'MANDATORY',
    title: 'Terms of use',
    shortDescription: 'How you may use the service.',
    consent: '<p>Kavrin TV is for you and your household. Please do not show it in public places.</p>',
    isDefaultChecked: false,
  },
  {
    name: 'consent-marketing',
    version: '2',
    type: 'OPTIONAL',
    title: 'News and offers',
    shortDescription: 'One letter a month.',
    consent: '<p>Send me a letter once a month about new films and plans.</p>',
    isDefaultChecked: false,
  },
  {
    name: 'consent-recommendations',
    version: '1',
    type: 'OPTIONAL',
    title: 'Recommendations',
    shortDescription: 'Suggestions that fit what you watch.',
    consent: '<p>Use what I watch to suggest what I could watch next.</p>',
    isDefaultChecked: true,
  },
  {
    name: 'privacy-notice',
    version: '3',
    type: 'DISCLAIMER',
    title: 'Privacy',
    shortDescription: 'What we know, and for how long.',
    consent: '<p>We keep your data as long as you are our customer, and not longer.</p>',
    isDefaultChecked: false,
  },
];
