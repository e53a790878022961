import type { testServer } from './city.ts';

/** A browser that signs in with X. Keeps its cookies, and returns the page that it is redirected to. */
export function browserOn(server: ReturnType<typeof testServer>) {
  const cookies = new Map<string, string>();
  async function go(path: string, options: RequestInit = {}) {
    const cookie = [...cookies].map((pair) => pair.join('=')).join('; ');
    const answer = await server.fetch(path.replace(server.running.address, ''), {
      ...options,
      headers: { cookie },
    });
    for (const line of answer.headers.getSetCookie()) {
      const [name = '', value = ''] = line.split(';')[0]?.split('=') ?? [];
      cookies.set(name, value);
    }
    return answer.headers.get('location') ?? '';
  }
  return async (name: string, page = '/vobblehall/') => {
    const form = await go(`/auth/v1/authorize?provider=x&redirect_to=${encodeURIComponent(page)}`);
    const callback = await go(form, { method: 'POST', body: new URLSearchParams({ handle: name }) });
    return callback ? new URL(await go(callback), server.running.address) : undefined;
  };
}

/** The access token for the page after a sign-in. */
export function tokenIn(page: URL | undefined) {
  return new URLSearchParams(page?.hash.slice(1)).get('access_token') ?? '';
}
