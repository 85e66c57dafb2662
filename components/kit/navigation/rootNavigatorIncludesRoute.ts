type Nested = {getParent: () => Nested | undefined; getState: () => {routeNames: string[]} | undefined};

export function rootNavigatorIncludesRoute(navigation: Nested | undefined, route: string): boolean {
  const parent = navigation?.getParent();
  if (parent) return rootNavigatorIncludesRoute(parent, route);
  return navigation?.getState()?.routeNames.includes(route) ?? false;
}
