let coming: Promise<unknown> = Promise.resolve();

/** Adds a style sheet to the page. A part of the game that imports one has it added by the builder. */
export function addStyles(address: string) {
  const link = document.createElement('link');
  Object.assign(link, { rel: 'stylesheet', href: address });
  const here = new Promise((done) => {
    link.onload = done;
    link.onerror = done;
  });
  document.head.append(link);
  coming = Promise.all([coming, here]);
}

/** All that were added are here: nothing is seen without its styles. */
export function stylesCame() {
  return coming;
}
