/** Runs the page that the address names, or else lists them: one for each file here that begins with a small letter. */
const files = Object.keys(import.meta.glob(['./[a-z]*.{ts,tsx}', '!./index.ts']));
const nameOf = (file: string) => file.slice('./'.length, file.lastIndexOf('.'));
const wanted = new URLSearchParams(location.search).get('page');

const file = files.find((file) => nameOf(file) === wanted);
if (file) {
  // Under its whole name, or the server that reloads it runs it once more. The page counts as loaded when it has run.
  document.body.append(Object.assign(document.createElement('script'), { type: 'module', src: file }));
} else {
  const links = files
    .map(nameOf)
    .map((name) => Object.assign(document.createElement('a'), { href: `?page=${name}`, textContent: name }));
  document.getElementById('root')!.append(...links.flatMap((link) => [link, document.createElement('br')]));
}
