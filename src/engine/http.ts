/** Fields of a form, as the server reads them. */
export type Form = Record<string, string | number | boolean>;

/** Posts the form, or gets the address where there is none. Settles with the reply's text; rejects when there is none. */
export type Http = (url: string, form?: Form) => Promise<string>;

const PATIENCE = 20_000;

export const pageHttp: Http = async (url, form) => {
  const response = await fetch(url, {
    ...(form && { method: 'POST', body: encode(form) }),
    signal: AbortSignal.timeout(PATIENCE),
  });
  if (!response.ok) throw new Error(`${response.status} from ${url}`);
  return response.text();
};

const encode = (form: Form): URLSearchParams =>
  new URLSearchParams(Object.entries(form).map(([name, value]) => [name, String(value)]));
