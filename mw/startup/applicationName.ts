/** The host runs the application under `name`. */
export const applicationName = {name: 'zelvo5', displayName: 'zelvo5'};
