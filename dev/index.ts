// Runs the development page named in the URL, or lists all pages. Each other script in this folder whose name
// begins with a small letter is a page.
const files = Object.keys(import.meta.glob(['./[a-z]*.{ts,tsx}', '!./index.ts']));
const nameOf = (file: string) => file.slice('./'.length, file.lastIndexOf('.'));
const wanted = new URLSearchParams(location.search).get('page');

const file = files.find((file) => nameOf(file) === wanted);
if (file) {
  // This is a script and not an import, so that the browser only reports the page as loaded when the script
  // has run. `src` must be the file's full name. Otherwise Vite, which reloads changed files, runs the file
  // twice.
  document.body.append(Object.assign(document.createElement('script'), { type: 'module', src: file }));
} else {
  const links = files
    .map(nameOf)
    .map((name) => Object.assign(document.createElement('a'), { href: `?page=${name}`, textContent: name }));
  document.getElementById('root')!.append(...links.flatMap((link) => [link, document.createElement('br')]));
}
