/**
 * Posts the body, which is the text of a form. Without a body, this is a GET request. Rejects unless the reply is a
 * success.
 */
export type Http = (url: string, body?: string) => Promise<string>;

const TIMEOUT = 20_000;

export const pageHttp: Http = async (url, body) => {
  const post = { method: 'POST', body, headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' } };
  const response = await fetch(url, {
    ...(body !== undefined && post),
    signal: AbortSignal.timeout(TIMEOUT),
  });
  if (!response.ok) throw new Error(`${response.status} from ${url}`);
  return response.text();
};

/** Encodes fields as the text of a form. Signs such as "&" in a value can't begin another field. */
export const formText = (fields: Record<string, string | number | boolean>): string =>
  Object.entries(fields)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');
