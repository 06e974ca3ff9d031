// Runs the page named in the URL, or lists all pages. Each file here that begins with a small letter is one.
const files = Object.keys(import.meta.glob(['./[a-z]*.{ts,tsx}', '!./index.ts']));
const nameOf = (file: string) => file.slice('./'.length, file.lastIndexOf('.'));
const wanted = new URLSearchParams(location.search).get('page');

const file = files.find((file) => nameOf(file) === wanted);
if (file) {
  // `src` must be the file's full name: otherwise Vite, which reloads changed files, runs it twice. It is a
  // script and not an import, so that the browser only reports the page as loaded when it has run.
  document.body.append(Object.assign(document.createElement('script'), { type: 'module', src: file }));
} else {
  const links = files
    .map(nameOf)
    .map((name) => Object.assign(document.createElement('a'), { href: `?page=${name}`, textContent: name }));
  document.getElementById('root')!.append(...links.flatMap((link) => [link, document.createElement('br')]));
}
