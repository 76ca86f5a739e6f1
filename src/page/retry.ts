/** Loads the page again. While its server is away it says so: a browser's own error page would lead nowhere. */
export async function reloadPage(): Promise<void> {
  // An app brings its page along, so only a page from a server can be missing.
  const isServed = location.protocol.startsWith('http');
  try {
    if (isServed) await fetch(location.href, { method: 'HEAD', cache: 'no-store' });
    location.reload();
  } catch {
    offerRetry('连接不上服务器，点击重试');
  }
}

/** Covers the page; a tap loads it again. Several faults have one cover. */
export function offerRetry(text = '加载失败，点击重试'): void {
  document.querySelector('.retry')?.remove();
  const note = document.createElement('button');
  note.className = 'retry';
  note.textContent = text;
  note.onclick = () => {
    note.remove();
    void reloadPage();
  };
  document.body.append(note);
}
