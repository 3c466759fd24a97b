import type { ReaderItem } from '../../../src/reader/records';
import { Stamp } from '../kit';

/** Marks a video that only paying members of its channel can play. */
export const MembersOnlyBadge = ({ item }: { readonly item: Pick<ReaderItem, 'membersOnly'> }) =>
  item.membersOnly && (
    <span title="只有这个频道的会员能看，没加入会员放不了">
      <Stamp>会员限定</Stamp>
    </span>
  );
