/** A module built into one function without imports, which may be sent into the site's page. */
declare module '*?in-page' {
  export default function run(): void;
}
