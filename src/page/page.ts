import { openCanvas } from './canvas';
import { openCashier } from './cashier';
import { loadClient } from './loader';
import { accountOf, createPage, hearShell, tellShell } from './shell';

/** Part of the whole start that is over when the scripts are loaded. */
const SCRIPTS_SHARE = 0.6;

// The page starts here. It sets `page` for the client's scripts. The last of these starts the game.
const page = createPage();
page.loginVars.pf = Number(globalThis.pf);
if (!globalThis.nativeShell) {
  page.loginVars.openid = accountOf(location.search);
  page.functions.pay = () => void openCashier(page.loginVars);
}
globalThis.page = page;

const bar = document.querySelector<HTMLElement>('.loading i')!;
const showWay = (part: number): void => {
  bar.style.transform = `translateX(${100 * part - 100}%)`;
};
const showLoaded = (part: number): void => {
  page.loaded = SCRIPTS_SHARE * part;
  showWay(page.loaded);
};
page.functions.showWay = showWay;

loadClient(showLoaded, () => {
  console.log('**********************请求登录信息,是否测试服：', globalThis.isTOMTest);
  tellShell(`login=${globalThis.isTOMTest}`);
  globalThis.javaNativeFun = (text) => hearShell(page, text);
});
// Makes the canvas between the first picture and the arrival of the scripts, when a phone has nothing else to do.
const picture = document.querySelector<HTMLImageElement>('.loading img')!;
const lay = () => requestAnimationFrame(() => setTimeout(() => (page.canvas ??= openCanvas(picture))));
if (picture.naturalWidth) lay();
else picture.onload = lay;
