import { Fragment } from 'react';

/** Short texts in a row. Each stands alone, so that each can be read in another language. */
export const Parts = ({ texts }: { readonly texts: readonly string[] }) =>
  texts.map((text, index) => (
    <Fragment key={text}>
      {index > 0 && ' · '}
      {text}
    </Fragment>
  ));
