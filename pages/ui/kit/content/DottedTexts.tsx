import { Fragment, type ReactNode } from 'react';

/** Short texts in a row. Each stands alone, so that each can be read in another language. */
export const DottedTexts = ({ texts }: { readonly texts: readonly ReactNode[] }) =>
  texts
    .filter((text) => text !== '' && text !== null && text !== undefined && text !== false)
    .map((text, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: texts are nothing but their places
      <Fragment key={index}>
        {index > 0 && ' · '}
        {text}
      </Fragment>
    ));
