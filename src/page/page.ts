import { openCashier } from './cashier';
import { loadClient } from './loader';
import { accountOf, createPage, hearShell, tellShell } from './shell';

// The page's own start. The client's scripts find `page` there and start the game when the last one runs.
const page = createPage();
page.loginVars.pf = Number(globalThis.pf);
if (!globalThis.nativeShell) {
  page.loginVars.openid = accountOf(location.search);
  page.functions.pay = () => void openCashier(page.loginVars);
}
globalThis.page = page;

loadClient(() => {
  console.log('**********************请求登录信息,是否测试服：', globalThis.isTOMTest);
  tellShell(`login=${globalThis.isTOMTest}`);
  globalThis.javaNativeFun = (text) => hearShell(page, text);
});
