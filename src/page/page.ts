import { openCanvas } from './canvas';
import { openCashier } from './cashier';
import { loadClient } from './loader';
import { accountOf, createPage, hearShell, sendToApp } from './shell';

// The page starts here. It sets `page` for the client's scripts. The last of these starts the game.
const page = createPage();
page.loginVars.pf = Number(globalThis.pf);
if (!globalThis.nativeShell) {
  page.loginVars.openid = accountOf(location.search);
  page.functions.pay = () => void openCashier(page.loginVars);
}
globalThis.page = page;

const bar = document.querySelector<HTMLElement>('.loading i')!;
/** Shows the progress of the scripts, and then of each group of resources that the client loads. */
const showWay = (part: number): void => {
  bar.style.transitionDuration = part ? '' : '0s';
  bar.style.transform = `translateX(${100 * part - 100}%)`;
};
page.functions.showWay = showWay;

loadClient(showWay, () => {
  console.log('**********************请求登录信息,是否测试服：', globalThis.isTOMTest);
  sendToApp(`login=${globalThis.isTOMTest}`);
  globalThis.javaNativeFun = (text) => hearShell(page, text);
});
// Makes the canvas between the first picture and the arrival of the scripts, when a phone has nothing else to do.
const picture = document.querySelector<HTMLImageElement>('.loading img')!;
const lay = () => requestAnimationFrame(() => setTimeout(() => (page.canvas ??= openCanvas(picture))));
if (picture.naturalWidth) lay();
else picture.onload = lay;
