/*
 * Plays the app's side of the exchange: texts go in through `hearShell`, and whatever the page
 * posts back lands in `told`. Each test starts with a new page and an empty `told`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createPage, hearShell, type Page } from './shell';

let page: Page;
const told: string[] = [];
beforeEach(() => {
  page = createPage();
  told.length = 0;
  globalThis.nativeShell = { postMessage: (text) => told.push(text) };
});
afterEach(() => {
  globalThis.nativeShell = undefined;
});

test('the first token starts the login, later ones are ignored', () => {
  page.callbacks.login = vi.fn();
  hearShell(page, 'sendTokens_a_b');
  hearShell(page, 'sendTokens_c');
  expect(page.loginVars.token).toBe('a_b');
  expect(page.callbacks.login).toHaveBeenCalledOnce();
  expect(globalThis.hasInitSdk).toBe(true);
  page.functions.toLogOut();
  // Logging out deleted the token, so the text that was ignored before is accepted now.
  hearShell(page, 'sendTokens_c');
  expect(page.loginVars.token).toBe('c');
  expect(told).toEqual(['loginPf']);
});

test('a text from the app calls registered functions only', () => {
  page.callbacks.isvrFocus = vi.fn();
  hearShell(page, 'isvrFocus_1_2_3_4_5_6_7');
  expect(page.callbacks.isvrFocus).toHaveBeenCalledWith('1', '2', '3', '4', '5', '6');
  hearShell(page, 'setUid_u7');
  expect(page.loginVars.uid).toBe('u7');
  const asked = vi.spyOn(globalThis, 'fetch');
  // `pay` is in `functions`, not `callbacks`, and `toString` is only inherited, so the
  // `Object.hasOwn` check drops both.
  for (const text of ['fetch_http://localhost', 'constructor_x', 'toString', 'pay_1', '']) hearShell(page, text);
  expect(asked).not.toHaveBeenCalled();
  expect(told).toEqual([]);
});

test('reports to the app have their fields in order, and are not sent without a record', () => {
  page.functions.pay({ money: 6, uid: 'u7', extString: 'x' });
  page.functions.pay();
  // `money` is the ninth field, so eight equals signs follow `uid`; absent fields stay empty.
  expect(told).toEqual(['pay=u7========6=======x']);
});
