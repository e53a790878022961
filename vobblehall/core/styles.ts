let loading: Promise<unknown> = Promise.resolve();

/** Adds a style sheet to the page. The bundler calls this for each part that imports one. */
export function addStyles(address: string) {
  const link = document.createElement('link');
  Object.assign(link, { rel: 'stylesheet', href: address });
  const loaded = new Promise((done) => {
    link.onload = done;
    link.onerror = done;
  });
  document.head.append(link);
  loading = Promise.all([loading, loaded]);
}

export function stylesLoaded() {
  return loading;
}
