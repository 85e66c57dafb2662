/** Safari forgets after a week what scripts have stored, but not a cookie that the site's server has set anew. */
export const idCookie = {
  read: (): string | undefined => {
    try {
      return /(?:^|; )device_id=([\w-]+)(?:;|$)/.exec(document.cookie)?.[1];
    } catch {
      // No browser, or one that forbids cookies.
      return undefined;
    }
  },
  write: (id: string): void => {
    // Written here again, the server's would be a script's once more.
    if (idCookie.read() === id) return;
    const guard = globalThis.location?.protocol === 'https:' ? '; Secure' : '';
    try {
      document.cookie = `device_id=${id}; Max-Age=34560000; Path=/; SameSite=Lax${guard}`;
    } catch {
      // What is stored must do.
    }
  },
};
