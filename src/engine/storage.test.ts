import { afterEach, expect, test, vi } from 'vitest';
import { PageStore } from './storage';

afterEach(() => vi.unstubAllGlobals());

const browserStore = (texts: Map<string, string>, room = Number.POSITIVE_INFINITY) => ({
  getItem: (key: string) => texts.get(key) ?? null,
  setItem(key: string, text: string) {
    // The limit applies to each text alone, not to the sum of all.
    if (text.length > room) throw new Error('QuotaExceededError');
    texts.set(key, text);
  },
  removeItem: (key: string) => texts.delete(key),
});

test('the storage keeps texts, and distinguishes an empty text from a missing one', () => {
  const texts = new Map([['soundOpen', 'false']]);
  vi.stubGlobal('localStorage', browserStore(texts));
  const store = new PageStore();
  store.set('account', '');
  // A missing key gives null in the browser's storage, which the store turns into undefined, while
  // '' passes through.
  expect(['soundOpen', 'account', 'autoEft'].map((key) => store.get(key))).toEqual(['false', '', undefined]);
  store.delete('soundOpen');
  expect([...texts]).toEqual([['account', '']]);
});

test.each([
  ['full', () => vi.stubGlobal('localStorage', browserStore(new Map([['tip', 'old']]), 3))],
  [
    'forbidden',
    () =>
      vi.stubGlobal(
        'localStorage',
        new Proxy(
          {},
          {
            // Throws as soon as a method is looked up, before any call.
            get: () => {
              throw new Error('SecurityError');
            },
          },
        ),
      ),
  ],
])('if the browser’s storage is %s, values are still kept until the page closes', (_, prepare) => {
  prepare();
  const store = new PageStore();
  store.set('tip', 'newer');
  // In the full storage 'old' is still there, as 'newer' has 5 characters and the limit is 3. The
  // refused text must hide it.
  expect(store.get('tip')).toBe('newer');
  store.delete('tip');
  expect(store.get('tip')).toBeUndefined();
});
