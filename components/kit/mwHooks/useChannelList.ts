import {useEffect, useState} from 'react';
import {ChannelListType} from '@/foundation/domain';
import {useEventListener, useForceUpdate, useFunction} from '@/foundation/hooks';
import {ProfileEvent} from '@/mw/customer/ProfileEvent';
import type {ChannelListChoice} from '@/mw/customer/ViewerDeviceSettings';
import {mw} from '@/mw/mw';
import {useCurrentProfile} from './currentProfile';

const allChannels: ChannelListChoice = {type: ChannelListType.All};

/** Which channels the current profile has chosen to see. */
export function useChannelList() {
  const profile = useCurrentProfile();
  const [channelList, setChannelList] = useState(allChannels);
  const {forceUpdateState, forceUpdate} = useForceUpdate();
  useEventListener(ProfileEvent.ChannelListChanged, forceUpdate, profile);

  useEffect(() => {
    let isCurrent = true;
    const load = async () => {
      const choice = (await profile?.getCurrentChannelList()) ?? allChannels;
      if (isCurrent) setChannelList(choice);
    };
    void load();
    return () => {
      isCurrent = false;
    };
  }, [profile, forceUpdateState]);

  const reset = useFunction(async () => mw.customer.getProfile().setCurrentChannelList({...allChannels}));
  return {channelList, reset};
}
